package com.tarquel.phone

import android.annotation.SuppressLint
import android.bluetooth.BluetoothDevice
import android.bluetooth.BluetoothSocket
import com.tarquel.phone.plain.SerialPort
import java.util.UUID

/** The serial port profile's well-known service. */
private val SERIAL_SERVICE = UUID.fromString("00001101-0000-1000-8000-00805f9b34fb")

class BluetoothPort(private val socket: BluetoothSocket) : SerialPort {
  override fun connect() = socket.connect()

  override fun read(buffer: ByteArray): Int = socket.inputStream.read(buffer)

  override fun write(bytes: ByteArray) = socket.outputStream.write(bytes)

  override fun close() = socket.close()
}

/** The ways to try one after the other. Cheap adapters refuse the first, encrypted one. */
@SuppressLint("MissingPermission")
fun waysTo(device: BluetoothDevice): List<() -> SerialPort> = listOf(
  { BluetoothPort(device.createRfcommSocketToServiceRecord(SERIAL_SERVICE)) },
  { BluetoothPort(device.createInsecureRfcommSocketToServiceRecord(SERIAL_SERVICE)) }
)
