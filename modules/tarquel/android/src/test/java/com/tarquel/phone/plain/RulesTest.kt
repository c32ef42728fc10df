package com.tarquel.phone.plain

val rulesTests = tests {
  test("the app makes itself small only where the phone doesn't") {
    fun entersWhenLeft(apiLevel: Int, offered: Boolean = true, top: String? = "app") =
      PipRules(apiLevel, offered, "app").run {
        isAllowed = true
        appEntersWhenLeft(top)
      }
    equal(listOf(false, true, true, false), listOf(25, 26, 30, 31).map { entersWhenLeft(it) })
    equal(false, entersWhenLeft(28, offered = false))
    equal(listOf(false, true), listOf("permissions", null).map { entersWhenLeft(28, top = it) })
    equal(false, PipRules(28, true, "app").appEntersWhenLeft("app"))
    equal(true, PipRules(31, true, "app").phoneEnters)
  }

  test("what is held is taken once, given back once, and can be taken again after a refusal") {
    val steps = mutableListOf<String>()
    var refuse = true
    val held = Held(
      take = {
        if (refuse) throw IllegalStateException("refused")
        steps.add("take")
        steps.size
      },
      giveBack = { steps.add("give back $it") }
    )
    try {
      held.hold()
    } catch (error: IllegalStateException) {
      refuse = false
    }
    held.release()
    held.hold()
    held.hold()
    held.release()
    held.release()
    equal(listOf("take", "give back 1"), steps)
  }

  test("a small picture is drawn until it is closed, and React Native draws the app itself") {
    fun drawn(steps: PipDrawing.() -> Unit) =
      mutableListOf<Boolean>().also { PipDrawing(it::add).steps() }
    equal(listOf(true), drawn { isPaused = true; isSmall = true; isPaused = false; isSmall = false })
    equal(listOf(true, false), drawn { isSmall = true; isPaused = true; isSmall = false; isPaused = false })
    equal(emptyList<Boolean>(), drawn { isPaused = true; isPaused = false; isSmall = true })
  }
}
