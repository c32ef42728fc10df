package com.tarquel.phone.plain

private const val ANDROID_8 = 26
private const val ANDROID_12 = 31

/** When the app may go on as a small picture over others, and who makes it one. */
class PictureRules(
  private val apiLevel: Int,
  private val offered: Boolean,
  private val app: String
) {
  var isAllowed = false

  val isSupported: Boolean
    get() = offered && apiLevel >= ANDROID_8

  /** Newer phones do it by themselves once they are told. */
  val phoneEnters: Boolean
    get() = isSupported && apiLevel >= ANDROID_12

  /**
   * A question of the phone's counts as leaving too, but lies above the app's own pages: the user answers it
   * and is back.
   */
  fun appEntersWhenLeft(topPackage: String?): Boolean =
    isSupported && isAllowed && !phoneEnters && (topPackage ?: app) == app
}
