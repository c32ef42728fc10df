package androidx.core.content

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter

object ContextCompat {
  const val RECEIVER_EXPORTED = 2

  external fun registerReceiver(context: Context, receiver: BroadcastReceiver?, filter: IntentFilter, flags: Int): Intent?
}

object IntentCompat {
  external fun <Value> getParcelableExtra(intent: Intent, name: String, type: Class<Value>): Value?
}
