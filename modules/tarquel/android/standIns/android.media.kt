package android.media

class AudioManager {
  fun interface OnAudioFocusChangeListener {
    fun onAudioFocusChange(change: Int)
  }

  external fun requestAudioFocus(listener: OnAudioFocusChangeListener, stream: Int, kind: Int): Int
  external fun abandonAudioFocus(listener: OnAudioFocusChangeListener): Int

  companion object {
    const val AUDIOFOCUS_GAIN_TRANSIENT_MAY_DUCK = 3
    const val AUDIOFOCUS_REQUEST_GRANTED = 1
    const val STREAM_MUSIC = 3
  }
}
