package com.tarquel.phone

import android.app.Activity
import android.app.ActivityManager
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
import com.facebook.react.bridge.LifecycleEventListener
import com.facebook.react.bridge.ReactContext
import com.facebook.react.bridge.UiThreadUtil
import com.facebook.react.uimanager.UIManagerHelper
import com.facebook.react.uimanager.common.UIManagerType
import com.tarquel.phone.plain.PipDrawing
import com.tarquel.phone.plain.PipRules
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.lang.ref.WeakReference

/** Picture-in-picture: the cockpit goes on in a small window while another app is open. */
class PipModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val rules by lazy {
    val feature = PackageManager.FEATURE_PICTURE_IN_PICTURE
    val offered = context.packageManager.hasSystemFeature(feature)
    PipRules(Build.VERSION.SDK_INT, offered, context.packageName)
  }

  private var watched = WeakReference<Activity>(null)
  private var isPaused = false
  private val pip = PipDrawing(::draw)
  private val onChanged = Consumer<PictureInPictureModeChangedInfo> {
    pip.isSmall = it.isInPictureInPictureMode
    sendEvent("onPipModeChanged", mapOf("isInPip" to it.isInPictureInPictureMode))
  }

  override fun definition() = ModuleDefinition {
    Name("TarquelPip")
    Events("onPipModeChanged")

    AsyncFunction("setPipParams") { allow(true) }.runOnQueue(Queues.MAIN)
    AsyncFunction("clearPipParams") { allow(false) }.runOnQueue(Queues.MAIN)
    AsyncFunction("isPipSupported") { rules.isSupported }
    AsyncFunction("enterPipMode") {
      if (!enter(appContext.throwingActivity)) throw CodedException("Máy này không mở được cửa sổ nhỏ")
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("isIgnoringBatteryOptimizations") {
      val power = context.getSystemService(Context.POWER_SERVICE) as PowerManager
      power.isIgnoringBatteryOptimizations(context.packageName)
    }

    OnDestroy { unwatch() }
    OnActivityEntersBackground {
      isPaused = true
      // Later, since React Native may hear of the pause after this module, and would stop drawing again.
      UiThreadUtil.runOnUiThread { pip.isPaused = isPaused }
    }
    OnActivityEntersForeground {
      isPaused = false
      pip.isPaused = false
    }
    OnUserLeavesActivity {
      val activity = appContext.currentActivity
      if (activity != null && rules.appEntersWhenLeft(topPackage(activity))) enter(activity)
    }
  }

  private fun allow(allowed: Boolean) {
    rules.isAllowed = allowed
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O || !rules.isSupported) return
    val activity = appContext.currentActivity ?: return
    watch(activity)
    activity.setPictureInPictureParams(params())
  }

  /** The package whose page covers the app's own pages, such as the phone's permission dialog. */
  private fun topPackage(activity: Activity): String? {
    val manager = context.getSystemService(Context.ACTIVITY_SERVICE) as ActivityManager
    val tasks = manager.appTasks.mapNotNull { it.taskInfo }
    return tasks.find { it.id == activity.taskId }?.topActivity?.packageName
  }

  /** False also when the user has switched small windows off for this app. */
  private fun enter(activity: Activity): Boolean {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O || !rules.isSupported) return false
    watch(activity)
    return activity.enterPictureInPictureMode(params())
  }

  /** Resumes or pauses only what draws: the views, their events and the animations. The app stays paused. */
  private fun draw(on: Boolean) {
    val react = appContext.reactContext as? ReactContext ?: return
    val views = UIManagerHelper.getUIManager(react, UIManagerType.FABRIC)
    listOf(views, views?.eventDispatcher, react.getNativeModule("ReanimatedModule"))
      .filterIsInstance<LifecycleEventListener>()
      .forEach { if (on) it.onHostResume() else it.onHostPause() }
  }

  @RequiresApi(Build.VERSION_CODES.O)
  private fun params(): PictureInPictureParams {
    val params = PictureInPictureParams.Builder().setAspectRatio(Rational(16, 9))
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S && rules.phoneEnters)
      params.setAutoEnterEnabled(rules.isAllowed)
    return params.build()
  }

  /** Listens to the activity, which Android may have made anew since the last time. */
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
