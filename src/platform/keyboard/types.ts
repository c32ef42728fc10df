import type {ComponentType, RefCallback} from 'react'
import type {ScrollView, ScrollViewProps, ViewProps} from 'react-native'

export type Keyboard = {
  /** Whether the keyboard opens only when the screen's opening animation has ended. */
  waitsForScreen: boolean
  /** Calls `then` when the keyboard has opened for the field that was just focused. */
  whenOpen(then: () => void): void
  /** Whether the open keyboard leaves less than so much of the screen's height. */
  useLeavesLess(height: number): boolean
  /**
   * A scroll view that keeps the focused field above the keyboard, and above a footer of `footerHeight` that
   * stands on it.
   */
  KeyboardScroll: ComponentType<
    ScrollViewProps & {ref?: RefCallback<ScrollView>; footerHeight?: number}
  >
  /** A view that shrinks by the height that the keyboard covers. */
  AboveKeyboard: ComponentType<ViewProps>
  /** A view at the bottom of the screen that moves up with the keyboard. */
  OnKeyboard: ComponentType<
    ViewProps & {
      /** How much of its own height the keyboard may cover. */
      covered: number
    }
  >
}
