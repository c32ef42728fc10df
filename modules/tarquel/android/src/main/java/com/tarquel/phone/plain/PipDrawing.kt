package com.tarquel.phone.plain

/**
 * Keeps React Native drawing in picture-in-picture. There the app is paused, and React Native draws nothing for
 * a paused app. Phones differ in which of the two they report first.
 */
class PipDrawing(private val draw: (Boolean) -> Unit) {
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
    // When the app is no longer paused, React Native draws by itself.
    if (isPaused) draw(wanted)
  }
}
