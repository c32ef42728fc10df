package com.tarquel.phone

import android.content.Context
import android.os.Handler
import com.facebook.react.ReactApplication
import com.facebook.react.ReactHost
import com.facebook.react.ReactInstanceEventListener
import com.facebook.react.bridge.ReactContext
import expo.modules.apploader.HeadlessAppLoader
import expo.modules.core.interfaces.Consumer
import expo.modules.core.interfaces.DoNotStrip

/**
 * Loads the app's JavaScript for a background task, and keeps it loaded. Expo's own loader ends it two seconds
 * after each task, so that a drive would load it anew for nearly every position, and repeat its warnings.
 */
@DoNotStrip
class BackgroundAppLoader @DoNotStrip constructor() : HeadlessAppLoader {
  override fun loadApp(
    context: Context,
    params: HeadlessAppLoader.Params?,
    alreadyRunning: Runnable?,
    callback: Consumer<Boolean>?
  ) {
    val host = (context.applicationContext as ReactApplication).reactHost
      ?: throw IllegalStateException("The app has no React host")
    if (callback != null) host.addReactInstanceEventListener(Once(host, callback))
    Handler(context.mainLooper).post { host.start() }
  }

  override fun invalidateApp(appScopeKey: String?) = false

  /** Always false, or Expo wouldn't tell such an app when the user opens and leaves it. */
  override fun isRunning(appScopeKey: String?) = false

  private class Once(private val host: ReactHost, private val loaded: Consumer<Boolean>) :
    ReactInstanceEventListener {
    override fun onReactContextInitialized(context: ReactContext) {
      host.removeReactInstanceEventListener(this)
      loaded.apply(true)
    }
  }
}
