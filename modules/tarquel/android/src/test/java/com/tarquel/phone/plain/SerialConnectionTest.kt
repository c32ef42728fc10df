package com.tarquel.phone.plain

import java.io.IOException
import java.util.concurrent.CountDownLatch
import java.util.concurrent.LinkedBlockingQueue
import java.util.concurrent.TimeUnit
import kotlin.concurrent.thread

/** A port on which the test sends what an adapter would. */
private class FakePort(private val onConnect: (FakePort) -> Unit = {}) : SerialPort {
  private val incoming = LinkedBlockingQueue<String>()
  val connecting = CountDownLatch(1)
  val closed = CountDownLatch(1)
  val written = mutableListOf<String>()

  override fun connect() {
    connecting.countDown()
    onConnect(this)
    if (closed.count == 0L) throw IOException("closed")
  }

  override fun read(buffer: ByteArray): Int {
    val text = incoming.take()
    if (text == END) return -1
    if (text.startsWith("!")) throw IOException(text.drop(1))
    text.toByteArray().copyInto(buffer)
    return text.length
  }

  override fun write(bytes: ByteArray) {
    written.add(String(bytes))
  }

  override fun close() {
    closed.countDown()
    incoming.add(END)
  }

  fun send(text: String) = incoming.add(text)

  companion object {
    const val END = "end"

    fun thatHangs() = FakePort { it.closed.await() }

    fun thatRefuses() = FakePort { throw IOException("refused") }
  }
}

private class Phone {
  val heard = LinkedBlockingQueue<String>()
  val connection = SerialConnection({ heard.add(String(it)) }, { heard.add("lost: $it") })

  fun open(vararg ports: FakePort, timeoutMs: Long = 60_000) =
    connection.open(ports.map { port -> { port } }, timeoutMs)

  fun next(): String? = heard.poll(1, TimeUnit.MINUTES)

  fun hearsNothing() = check(heard.poll(100, TimeUnit.MILLISECONDS) == null) { "heard something" }
}

private fun fails(work: () -> Unit): String {
  try {
    work()
  } catch (error: IOException) {
    return error.message ?: ""
  }
  throw AssertionError("expected a failure")
}

val serialConnectionTests = tests {
  test("carries bytes both ways, in order") {
    val phone = Phone()
    val port = FakePort()
    phone.open(port)
    phone.connection.write("ATI\r".toByteArray())
    port.send("ELM327 ")
    port.send("v1.5\r\r>")
    equal(listOf("ATI\r"), port.written)
    equal(listOf("ELM327 ", "v1.5\r\r>"), listOf(phone.next(), phone.next()))
  }

  test("takes the next way when one is refused, and closes the refused port") {
    val phone = Phone()
    val refusing = FakePort.thatRefuses()
    val port = FakePort()
    phone.open(refusing, port)
    phone.connection.write("ATI".toByteArray())
    equal(listOf("ATI"), port.written)
    equal(0L, refusing.closed.count)
  }

  test("closes the port when the phone forbids the connection") {
    val port = FakePort { throw SecurityException("no permission") }
    try {
      Phone().open(port)
    } catch (error: SecurityException) {
      equal("no permission", error.message)
    }
    equal(0L, port.closed.count)
  }

  test("gives up in time, and can open again") {
    val phone = Phone()
    fails { phone.open(FakePort.thatHangs(), FakePort(), timeoutMs = 50) }
    fails { phone.connection.write("ATI".toByteArray()) }
    phone.hearsNothing()
    val port = FakePort()
    phone.open(port)
    port.send("OK")
    equal("OK", phone.next())
  }

  test("tells whether an adapter answers, and leaves it free") {
    val port = FakePort()
    val canOpen = { ports: List<FakePort> -> Phone().connection.canOpen(ports.map { { it } }, 50) }
    equal(true, canOpen(listOf(FakePort.thatRefuses(), port)))
    equal(0L, port.closed.count)
    equal(false, canOpen(listOf(FakePort.thatHangs())))
  }

  test("ends a waiting connect when the user does") {
    val phone = Phone()
    val port = FakePort.thatHangs()
    val ended = LinkedBlockingQueue<String>()
    thread { ended.add(fails { phone.open(port, FakePort()) }) }
    port.connecting.await()
    phone.connection.close()
    equal("Không kết nối được với thiết bị", ended.poll(1, TimeUnit.MINUTES))
    fails { phone.connection.write("ATI".toByteArray()) }
  }

  test("tells of a loss once, with its reason, and never of an end on purpose") {
    val phone = Phone()
    val port = FakePort()
    phone.open(port)
    port.send("!socket closed")
    equal("lost: socket closed", phone.next())
    phone.connection.close()
    phone.hearsNothing()

    phone.open(FakePort())
    phone.connection.close()
    phone.hearsNothing()
  }

  test("hears nothing more of a port that was replaced") {
    val phone = Phone()
    val old = FakePort()
    phone.open(old)
    val port = FakePort()
    phone.open(port)
    old.send("late")
    port.send("new")
    equal("new", phone.next())
    phone.hearsNothing()
    equal(0L, old.closed.count)
  }
}
