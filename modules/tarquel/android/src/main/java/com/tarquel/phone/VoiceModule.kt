package com.tarquel.phone

import android.speech.tts.TextToSpeech
import android.speech.tts.UtteranceProgressListener
import com.tarquel.phone.plain.Reader
import com.tarquel.phone.plain.SpokenText
import com.tarquel.phone.plain.Voice
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.util.Locale

/** The phone's voice. It also speaks while the app has no screen, as most warnings come then. */
class VoiceModule : Module() {
  private fun tell(id: String, event: String) = sendEvent("onSpeech", mapOf("id" to id, "event" to event))

  private val voice = Voice(::startReader, ::tell)

  override fun definition() = ModuleDefinition {
    Name("TarquelVoice")
    Events("onSpeech")

    AsyncFunction("speak") { id: String, text: String, language: String ->
      voice.speak(SpokenText(id, text, language))
    }
    AsyncFunction("isSpeaking") { voice.isSpeaking }
    AsyncFunction("stopSpeaking") { voice.stop() }

    OnDestroy { voice.close() }
  }

  private fun startReader(onStarted: (Boolean) -> Unit): Reader {
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    val engine = TextToSpeech(context) { status -> onStarted(status == TextToSpeech.SUCCESS) }
    engine.setOnUtteranceProgressListener(object : UtteranceProgressListener() {
      override fun onStart(utteranceId: String) = tell(utteranceId, "started")
      override fun onDone(utteranceId: String) = tell(utteranceId, "done")
      override fun onStop(utteranceId: String, interrupted: Boolean) = tell(utteranceId, "stopped")

      @Deprecated("The system still calls it")
      override fun onError(utteranceId: String) = tell(utteranceId, "failed")
    })
    return object : Reader {
      override val isReading
        get() = engine.isSpeaking

      override fun read(text: SpokenText): Boolean {
        val known = engine.setLanguage(Locale.forLanguageTag(text.language))
        if (known < TextToSpeech.LANG_AVAILABLE) engine.setLanguage(Locale.getDefault())
        return engine.speak(text.text, TextToSpeech.QUEUE_ADD, null, text.id) == TextToSpeech.SUCCESS
      }

      override fun stop() {
        engine.stop()
      }

      override fun close() = engine.shutdown()
    }
  }
}
