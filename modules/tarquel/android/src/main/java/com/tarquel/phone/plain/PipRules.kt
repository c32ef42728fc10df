package com.tarquel.phone.plain

private const val ANDROID_8 = 26
private const val ANDROID_12 = 31

/** When the app may shrink to picture-in-picture, and whether the phone or the app itself does it. */
class PipRules(
  private val apiLevel: Int,
  private val offered: Boolean,
  private val app: String
) {
  var isAllowed = false

  val isSupported: Boolean
    get() = offered && apiLevel >= ANDROID_8

  /** From Android 12 on the phone shrinks the app by itself, once it was told that it may. */
  val phoneEnters: Boolean
    get() = isSupported && apiLevel >= ANDROID_12

  /**
   * Whether the app has to shrink itself now that the user leaves it. A dialog of the phone also counts as
   * leaving, but then another package covers the app's pages, and the user is soon back.
   */
  fun appEntersWhenLeft(topPackage: String?): Boolean =
    isSupported && isAllowed && !phoneEnters && (topPackage ?: app) == app
}
