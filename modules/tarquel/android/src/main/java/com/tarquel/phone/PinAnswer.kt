package com.tarquel.phone

import android.annotation.SuppressLint
import android.bluetooth.BluetoothDevice
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import androidx.core.content.ContextCompat
import androidx.core.content.IntentCompat
import java.io.Closeable

/** Gives one device its PIN when the phone asks for it, so that the user needn't know it. */
@SuppressLint("MissingPermission")
class PinAnswer(
  private val context: Context,
  private val device: BluetoothDevice,
  private val pin: String
) : BroadcastReceiver(), Closeable {
  init {
    val asked = IntentFilter(BluetoothDevice.ACTION_PAIRING_REQUEST)
    asked.priority = IntentFilter.SYSTEM_HIGH_PRIORITY - 1
    // Exported, since the question comes from the phone's Bluetooth, to Android another app.
    ContextCompat.registerReceiver(context, this, asked, ContextCompat.RECEIVER_EXPORTED)
  }

  override fun onReceive(context: Context, intent: Intent) {
    val asking =
      IntentCompat.getParcelableExtra(intent, BluetoothDevice.EXTRA_DEVICE, BluetoothDevice::class.java)
    val wanted = intent.getIntExtra(BluetoothDevice.EXTRA_PAIRING_VARIANT, BluetoothDevice.ERROR)
    // Only PINs are answered here. Newer adapters want a confirmation, for which the phone asks the user.
    if (asking != device || wanted != BluetoothDevice.PAIRING_VARIANT_PIN) return
    if (device.setPin(pin.toByteArray()) && isOrderedBroadcast) abortBroadcast()
  }

  override fun close() = context.unregisterReceiver(this)
}
