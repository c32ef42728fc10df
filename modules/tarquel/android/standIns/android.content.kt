package android.content

import android.content.pm.PackageManager
import android.os.Looper

abstract class Context {
  val applicationContext: Context
    external get
  val mainLooper: Looper
    external get
  val packageName: String
    external get
  val packageManager: PackageManager
    external get

  external fun getSystemService(name: String): Any?
  external fun unregisterReceiver(receiver: BroadcastReceiver)

  companion object {
    const val ACTIVITY_SERVICE = "activity"
    const val AUDIO_SERVICE = "audio"
    const val BLUETOOTH_SERVICE = "bluetooth"
    const val POWER_SERVICE = "power"
  }
}

class ComponentName {
  val packageName: String
    external get
}

open class ContextWrapper : Context()

class Intent {
  external fun getIntExtra(name: String, default: Int): Int
}

class IntentFilter(action: String) {
  var priority: Int
    external get
    external set

  companion object {
    const val SYSTEM_HIGH_PRIORITY = 1000
  }
}

abstract class BroadcastReceiver {
  val isOrderedBroadcast: Boolean
    external get

  abstract fun onReceive(context: Context, intent: Intent)
  external fun abortBroadcast()
}
