package com.tarquel.phone.plain

import java.io.Closeable
import java.io.IOException
import java.util.Timer
import kotlin.concurrent.schedule
import kotlin.concurrent.thread

/** A socket to an adapter. Closing it ends a call that is still waiting. */
interface SerialPort : Closeable {
  fun connect()

  /** Waits for bytes and gives their number; negative at the end. */
  fun read(buffer: ByteArray): Int

  fun write(bytes: ByteArray)
}

/**
 * The one serial link to an adapter. `onLost` is called once when the link ends, unless it was closed on
 * purpose or replaced by another.
 */
class SerialConnection(
  private val onData: (ByteArray) -> Unit,
  private val onLost: (reason: String?) -> Unit
) {
  private class Session {
    var port: SerialPort? = null
    var isOpen = false
    var hasEnded = false
  }

  private var current: Session? = null

  /** Tries one way after the other, and waits until one is open. */
  fun open(ways: List<() -> SerialPort>, timeoutMs: Long) {
    val session = Session()
    replaceWith(session)
    val limit = Timer(true)
    limit.schedule(timeoutMs) { end(session, unlessOpen = true) }
    try {
      val port = connectFirst(session, ways)
      thread(isDaemon = true, name = "adapter") { listen(session, port) }
    } catch (error: Exception) {
      end(session)
      throw error
    } finally {
      limit.cancel()
    }
  }

  /** Opens the link only to close it again. */
  fun canOpen(ways: List<() -> SerialPort>, timeoutMs: Long): Boolean =
    try {
      open(ways, timeoutMs)
      true
    } catch (error: IOException) {
      false
    } finally {
      close()
    }

  fun write(bytes: ByteArray) {
    val port = synchronized(this) { current?.takeIf { it.isOpen }?.port }
    (port ?: throw IOException("Chưa kết nối thiết bị")).write(bytes)
  }

  /** Also ends an `open` that is still waiting. */
  fun close() = replaceWith(null)

  private fun replaceWith(session: Session?) {
    val old = synchronized(this) { current.also { current = session } }
    if (old != null) end(old)
  }

  /** Ends the session. True only the first time. */
  private fun end(session: Session, unlessOpen: Boolean = false): Boolean {
    val port = synchronized(this) {
      if (session.hasEnded || unlessOpen && session.isOpen) return false
      session.hasEnded = true
      session.isOpen = false
      if (current === session) current = null
      session.port
    }
    closeQuietly(port)
    return true
  }

  private fun connectFirst(session: Session, ways: List<() -> SerialPort>): SerialPort {
    var failure: IOException? = null
    for (way in ways) {
      try {
        val port = way()
        if (!adopt(session, port)) break
        port.connect()
        if (markOpen(session)) return port
      } catch (error: IOException) {
        failure = error
        closeQuietly(session.port)
      }
    }
    throw IOException("Không kết nối được với thiết bị", failure)
  }

  /** Gives the session its port, or closes it if the session has ended meanwhile: nobody else would. */
  private fun adopt(session: Session, port: SerialPort): Boolean {
    val wanted = synchronized(this) {
      session.port = port
      !session.hasEnded
    }
    if (!wanted) closeQuietly(port)
    return wanted
  }

  private fun markOpen(session: Session): Boolean = synchronized(this) {
    session.isOpen = !session.hasEnded
    session.isOpen
  }

  private fun listen(session: Session, port: SerialPort) {
    val buffer = ByteArray(1024)
    var reason: String? = null
    try {
      while (true) {
        val count = port.read(buffer)
        if (count < 0) break
        if (synchronized(this) { current === session }) onData(buffer.copyOf(count))
      }
    } catch (error: IOException) {
      reason = error.message
    }
    if (end(session)) onLost(reason)
  }

  private fun closeQuietly(port: SerialPort?) {
    try {
      port?.close()
    } catch (error: IOException) {
      // A port that fails to close is gone all the same.
    }
  }
}
