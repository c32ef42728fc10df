package android.app

import android.content.ComponentName
import android.content.Context
import android.util.Rational

abstract class Activity : Context() {
  val taskId: Int
    external get

  external fun setPictureInPictureParams(params: PictureInPictureParams)
  external fun enterPictureInPictureMode(params: PictureInPictureParams): Boolean
}

class ActivityManager {
  class AppTask {
    val taskInfo: RecentTaskInfo?
      external get
  }

  class RecentTaskInfo {
    @JvmField val id = 0
    @JvmField val topActivity: ComponentName? = null
  }

  val appTasks: List<AppTask>
    external get
}

class PictureInPictureParams {
  class Builder {
    external fun setAspectRatio(ratio: Rational?): Builder
    external fun setAutoEnterEnabled(enabled: Boolean): Builder
    external fun build(): PictureInPictureParams
  }
}
