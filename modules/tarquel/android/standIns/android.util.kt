package android.util

class Rational(numerator: Int, denominator: Int)

object Base64 {
  const val DEFAULT = 0
  const val NO_WRAP = 2

  external fun encodeToString(bytes: ByteArray, flags: Int): String
  external fun decode(text: String, flags: Int): ByteArray
}
