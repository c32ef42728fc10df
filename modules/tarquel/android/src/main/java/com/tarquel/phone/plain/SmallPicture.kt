package com.tarquel.phone.plain

/**
 * React Native draws nothing while the app is paused, and as a small picture it is paused all the time.
 * Which of the two becomes known first differs from phone to phone.
 */
class SmallPicture(private val draw: (Boolean) -> Unit) {
  var isSmall = false
    set(now) {
      field = now
      adjust()
    }

  var isPaused = false
    set(now) {
      field = now
      adjust()
    }

  private var isDrawing = false

  private fun adjust() {
    val wanted = isSmall && isPaused
    if (wanted == isDrawing) return
    isDrawing = wanted
    // Whoever comes back to the app is drawn for anyway.
    if (isPaused) draw(wanted)
  }
}
