package androidx.core.util

fun interface Consumer<Value> {
  fun accept(value: Value)
}
