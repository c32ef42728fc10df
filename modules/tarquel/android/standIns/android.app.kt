package android.app

import android.content.Context
import android.util.Rational

abstract class Activity : Context() {
  external fun setPictureInPictureParams(params: PictureInPictureParams)
  external fun enterPictureInPictureMode(params: PictureInPictureParams): Boolean
}

class PictureInPictureParams {
  class Builder {
    external fun setAspectRatio(ratio: Rational?): Builder
    external fun setAutoEnterEnabled(enabled: Boolean): Builder
    external fun build(): PictureInPictureParams
  }
}
