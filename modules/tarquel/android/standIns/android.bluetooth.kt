package android.bluetooth

import java.io.Closeable
import java.io.InputStream
import java.io.OutputStream
import java.util.UUID

class BluetoothManager {
  val adapter: BluetoothAdapter?
    external get
}

class BluetoothAdapter {
  val isEnabled: Boolean
    external get
  val bondedDevices: Set<BluetoothDevice>
    external get

  external fun getRemoteDevice(address: String): BluetoothDevice
}

class BluetoothDevice {
  val address: String
    external get
  val name: String?
    external get

  external fun setPin(pin: ByteArray): Boolean
  external fun createRfcommSocketToServiceRecord(service: UUID): BluetoothSocket
  external fun createInsecureRfcommSocketToServiceRecord(service: UUID): BluetoothSocket

  companion object {
    const val ACTION_PAIRING_REQUEST = "android.bluetooth.device.action.PAIRING_REQUEST"
    const val EXTRA_DEVICE = "android.bluetooth.device.extra.DEVICE"
    const val EXTRA_PAIRING_VARIANT = "android.bluetooth.device.extra.PAIRING_VARIANT"
    const val PAIRING_VARIANT_PIN = 0
    const val ERROR = Int.MIN_VALUE
  }
}

class BluetoothSocket : Closeable {
  val inputStream: InputStream
    external get
  val outputStream: OutputStream
    external get

  external fun connect()
  external override fun close()
}
