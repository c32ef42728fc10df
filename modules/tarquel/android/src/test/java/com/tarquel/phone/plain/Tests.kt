package com.tarquel.phone.plain

import kotlin.system.exitProcess

/** A tiny test library, so that these few tests need no download. */
class Tests {
  val all = linkedMapOf<String, () -> Unit>()

  fun test(name: String, run: () -> Unit) {
    all[name] = run
  }
}

fun tests(define: Tests.() -> Unit): Tests = Tests().apply(define)

fun equal(expected: Any?, actual: Any?) {
  if (expected != actual) throw AssertionError("expected $expected, got $actual")
}

fun main() {
  val all = serialConnectionTests.all + rulesTests.all + voiceTests.all
  val failures = all.mapNotNull { (name, run) ->
    try {
      run()
      println("  ok   $name")
      null
    } catch (error: Throwable) {
      println("  FAIL $name: $error")
      name
    }
  }
  println("${all.size - failures.size} passed, ${failures.size} failed")
  exitProcess(if (failures.isEmpty()) 0 else 1)
}
