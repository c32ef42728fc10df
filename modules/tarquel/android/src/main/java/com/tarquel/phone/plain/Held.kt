package com.tarquel.phone.plain

/** Something of the phone's that is taken at most once and given back at most once. */
class Held<Thing : Any>(private val take: () -> Thing, private val giveBack: (Thing) -> Unit) {
  private var thing: Thing? = null

  @Synchronized
  fun hold() {
    if (thing == null) thing = take()
  }

  @Synchronized
  fun release() {
    val held = thing ?: return
    thing = null
    giveBack(held)
  }
}
