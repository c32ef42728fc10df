package com.tarquel.phone.plain

/** The phone's text-to-speech. It takes a while to start, and the system may end it at any time. */
interface Reader {
  val isReading: Boolean

  /** False when the system has ended it. */
  fun read(text: SpokenText): Boolean
  fun stop()
  fun close()
}

data class SpokenText(val id: String, val text: String, val language: String)

/** Says texts in their order. Its reader starts with the first one, and anew when the system has ended it. */
class Voice(
  private val start: (onStarted: (works: Boolean) -> Unit) -> Reader,
  private val tell: (id: String, event: String) -> Unit
) {
  private var reader: Reader? = null
  private var isReady = false
  private val waiting = mutableListOf<SpokenText>()

  val isSpeaking: Boolean
    @Synchronized get() = waiting.isNotEmpty() || reader?.isReading == true

  @Synchronized
  fun speak(text: SpokenText) {
    if (isReady && reader?.read(text) == true) return
    if (isReady) close()
    waiting.add(text)
    if (reader != null) return
    val starting = start(::started)
    // `start` may have reported at once that the phone has no voice, which has emptied the list.
    if (waiting.isEmpty()) starting.close() else reader = starting
  }

  @Synchronized
  fun stop() {
    reader?.stop()
    giveUp("stopped")
  }

  @Synchronized
  fun close() {
    reader?.close()
    reader = null
    isReady = false
  }

  @Synchronized
  private fun started(works: Boolean) {
    isReady = works
    if (works) waiting.removeAll { reader?.read(it) == true }
    if (waiting.isEmpty()) return
    close()
    giveUp("failed")
  }

  private fun giveUp(event: String) {
    val texts = waiting.toList()
    waiting.clear()
    texts.forEach { tell(it.id, event) }
  }
}
