package android.speech.tts

import android.content.Context
import android.os.Bundle
import java.util.Locale

class TextToSpeech(context: Context, listener: OnInitListener) {
  fun interface OnInitListener {
    fun onInit(status: Int)
  }

  val isSpeaking: Boolean
    external get

  external fun setOnUtteranceProgressListener(listener: UtteranceProgressListener): Int
  external fun setLanguage(language: Locale): Int
  external fun speak(text: CharSequence, queueMode: Int, params: Bundle?, utteranceId: String): Int
  external fun stop(): Int
  external fun shutdown()

  companion object {
    const val SUCCESS = 0
    const val QUEUE_ADD = 1
    const val LANG_AVAILABLE = 0
  }
}

abstract class UtteranceProgressListener {
  abstract fun onStart(utteranceId: String)
  abstract fun onDone(utteranceId: String)
  abstract fun onError(utteranceId: String)
  open fun onStop(utteranceId: String, interrupted: Boolean) {}
}
