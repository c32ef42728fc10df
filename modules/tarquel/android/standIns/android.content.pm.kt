package android.content.pm

class PackageManager {
  external fun hasSystemFeature(name: String): Boolean

  companion object {
    const val FEATURE_PICTURE_IN_PICTURE = "android.software.picture_in_picture"
  }
}
