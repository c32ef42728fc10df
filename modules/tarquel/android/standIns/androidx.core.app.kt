package androidx.core.app

import androidx.core.util.Consumer

class PictureInPictureModeChangedInfo {
  val isInPictureInPictureMode: Boolean
    external get
}

interface OnPictureInPictureModeChangedProvider {
  fun addOnPictureInPictureModeChangedListener(listener: Consumer<PictureInPictureModeChangedInfo>)
  fun removeOnPictureInPictureModeChangedListener(listener: Consumer<PictureInPictureModeChangedInfo>)
}
