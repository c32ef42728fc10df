package com.tarquel.phone

import android.app.Activity
import android.app.PictureInPictureParams
import android.content.Context
import android.content.pm.PackageManager
import android.os.Build
import android.os.PowerManager
import android.util.Rational
import androidx.annotation.RequiresApi
import androidx.core.app.OnPictureInPictureModeChangedProvider
import androidx.core.app.PictureInPictureModeChangedInfo
import androidx.core.util.Consumer
import com.tarquel.phone.plain.PictureRules
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.lang.ref.WeakReference

/** Lets the cockpit go on as a small picture while another app is open. */
class PipModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val rules by lazy {
    val feature = PackageManager.FEATURE_PICTURE_IN_PICTURE
    PictureRules(Build.VERSION.SDK_INT, context.packageManager.hasSystemFeature(feature))
  }

  private var watched = WeakReference<Activity>(null)
  private val onChanged = Consumer<PictureInPictureModeChangedInfo> {
    sendEvent("onPipModeChanged", mapOf("isInPip" to it.isInPictureInPictureMode))
  }

  override fun definition() = ModuleDefinition {
    Name("TarquelPip")
    Events("onPipModeChanged")

    AsyncFunction("setPipParams") { allow(true) }.runOnQueue(Queues.MAIN)
    AsyncFunction("clearPipParams") { allow(false) }.runOnQueue(Queues.MAIN)
    AsyncFunction("isPipSupported") { rules.isSupported }
    AsyncFunction("enterPipMode") { enter(appContext.throwingActivity) }.runOnQueue(Queues.MAIN)

    AsyncFunction("isIgnoringBatteryOptimizations") {
      val power = context.getSystemService(Context.POWER_SERVICE) as PowerManager
      power.isIgnoringBatteryOptimizations(context.packageName)
    }

    OnDestroy { unwatch() }
    OnUserLeavesActivity {
      if (rules.appEntersWhenLeft) appContext.currentActivity?.let(::enter)
    }
  }

  private fun allow(allowed: Boolean) {
    rules.isAllowed = allowed
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O || !rules.isSupported) return
    val activity = appContext.currentActivity ?: return
    watch(activity)
    activity.setPictureInPictureParams(params())
  }

  private fun enter(activity: Activity) {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O || !rules.isSupported)
      throw CodedException("Máy này không hỗ trợ cửa sổ nhỏ")
    watch(activity)
    activity.enterPictureInPictureMode(params())
  }

  @RequiresApi(Build.VERSION_CODES.O)
  private fun params(): PictureInPictureParams {
    val params = PictureInPictureParams.Builder().setAspectRatio(Rational(16, 9))
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S && rules.phoneEnters)
      params.setAutoEnterEnabled(rules.isAllowed)
    return params.build()
  }

  /** The activity may have been made anew since the last time. */
  private fun watch(activity: Activity) {
    if (watched.get() === activity) return
    unwatch()
    watched = WeakReference(activity)
    (activity as? OnPictureInPictureModeChangedProvider)
      ?.addOnPictureInPictureModeChangedListener(onChanged)
  }

  private fun unwatch() {
    (watched.get() as? OnPictureInPictureModeChangedProvider)
      ?.removeOnPictureInPictureModeChangedListener(onChanged)
  }
}
