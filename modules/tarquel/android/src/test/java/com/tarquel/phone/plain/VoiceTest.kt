package com.tarquel.phone.plain

/** A phone whose voice starts when the test says so, or fails at once. */
private class TalkingPhone(private val refuses: Boolean = false) {
  val heard = mutableListOf<String>()
  val started = mutableListOf<(Boolean) -> Unit>()
  var isAlive = true

  val voice = Voice(
    start = { onStarted ->
      started.add(onStarted)
      if (refuses) onStarted(false)
      object : Reader {
        override val isReading = false
        override fun read(text: SpokenText) = isAlive.also { if (it) heard.add(text.text) }
        override fun stop() {}
        override fun close() {}
      }
    },
    tell = { id, event -> heard.add("$id $event") }
  )

  fun say(text: String) = voice.speak(SpokenText("id of $text", text, "vi-VN"))
}

val voiceTests = tests {
  test("texts wait for the voice, and are said in their order") {
    TalkingPhone().run {
      say("one")
      say("two")
      equal(listOf(emptyList<String>(), true), listOf(heard, voice.isSpeaking))
      started.single()(true)
      say("three")
      equal(listOf("one", "two", "three"), heard)
      equal(false, voice.isSpeaking)
    }
  }

  test("a phone without a voice says so, and is asked again with the next text") {
    TalkingPhone().run {
      say("one")
      started.last()(false)
      equal(listOf("id of one failed"), heard)
      say("two")
      started.last()(true)
      equal(listOf("id of one failed", "two"), heard)
    }
  }

  test("a phone may know at once that it has no voice") {
    TalkingPhone(refuses = true).run {
      say("one")
      say("two")
      equal(listOf("id of one failed", "id of two failed"), heard)
      equal(false, voice.isSpeaking)
    }
  }

  test("a voice that the system has ended is started anew") {
    TalkingPhone().run {
      say("one")
      started.last()(true)
      isAlive = false
      say("two")
      isAlive = true
      started.last()(true)
      equal(listOf(listOf("one", "two"), 2), listOf(heard, started.size))
    }
  }

  test("what still waits is forgotten when the voice is stopped") {
    TalkingPhone().run {
      say("one")
      voice.stop()
      started.last()(true)
      equal(listOf("id of one stopped"), heard)
    }
  }
}
