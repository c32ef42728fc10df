package com.tarquel.phone

import android.annotation.SuppressLint
import android.bluetooth.BluetoothAdapter
import android.bluetooth.BluetoothManager
import android.content.Context
import android.util.Base64
import com.tarquel.phone.plain.SerialConnection
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.IOException
import kotlinx.coroutines.Dispatchers
import kotlinx.coroutines.withContext

private const val CONNECT_TIMEOUT_MS = 12_000L
/** The phone calls a device that isn't there for some five seconds. */
private const val REACH_TIMEOUT_MS = 6000L

/** The serial link to an OBD adapter over Bluetooth Classic. The app asks for the permissions first. */
@SuppressLint("MissingPermission")
class BtPairingModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val connection = SerialConnection(
    onData = { sendEvent("onClassicData", mapOf("data" to Base64.encodeToString(it, Base64.NO_WRAP))) },
    onLost = { reason ->
      sendEvent("onClassicDisconnected", if (reason == null) emptyMap() else mapOf("reason" to reason))
    }
  )

  override fun definition() = ModuleDefinition {
    Name("TarquelBtPairing")
    Events("onClassicData", "onClassicDisconnected")

    AsyncFunction("connectClassic") Coroutine { address: String, pin: String ->
      val device = bluetooth().getRemoteDevice(address)
      waiting {
        PinAnswer(context, device, pin).use {
          connection.open(waysTo(device), CONNECT_TIMEOUT_MS)
        }
      }
    }

    AsyncFunction("writeClassic") Coroutine { data: String ->
      waiting { connection.write(Base64.decode(data, Base64.DEFAULT)) }
    }

    AsyncFunction("disconnectClassic") Coroutine { ->
      waiting { connection.close() }
    }

    AsyncFunction("discoverDevices") {
      bluetooth().bondedDevices.map {
        mapOf("address" to it.address, "name" to (it.name ?: it.address), "bonded" to true)
      }
    }

    // Only a connection tells whether a paired device is there: a search takes longer, disturbs the music in the
    // car, and misses adapters that hide once they are paired.
    AsyncFunction("isInReach") Coroutine { address: String ->
      // The unencrypted way first, since the phone then asks for no PIN.
      val ways = waysTo(bluetooth().getRemoteDevice(address)).reversed()
      withContext(Dispatchers.IO) {
        SerialConnection(onData = {}, onLost = {}).canOpen(ways, REACH_TIMEOUT_MS)
      }
    }

    // Adapters can't wake the app here, so there is nothing to register.
    AsyncFunction("syncAutoWakeDevices") { _: List<String>, _: List<String> -> }

    OnDestroy { connection.close() }
  }

  private fun bluetooth(): BluetoothAdapter {
    val manager = context.getSystemService(Context.BLUETOOTH_SERVICE) as BluetoothManager
    val adapter = manager.adapter ?: throw CodedException("Máy này không có Bluetooth")
    if (!adapter.isEnabled) throw CodedException("Bluetooth đang tắt - bật Bluetooth rồi thử lại")
    return adapter
  }

  /** Runs slow work on a thread of its own: a socket may take seconds, and all modules share one thread. */
  private suspend fun waiting(work: () -> Unit) {
    withContext(Dispatchers.IO) {
      try {
        work()
      } catch (error: IOException) {
        throw CodedException(error.message, error)
      }
    }
  }
}
