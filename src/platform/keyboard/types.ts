import type {ComponentType, RefCallback} from 'react'
import type {ScrollView, ScrollViewProps, ViewProps} from 'react-native'

export type Keyboard = {
  /** The keyboard comes up only on a screen that has come to rest. */
  waitsForScreen: boolean
  /** Once it stands under the field that has just got the cursor. */
  whenOpen(then: () => void): void
  /**
   * Scrolls so that the field being typed in stays above the keyboard, and above what `footerHeight`
   * says to stand on it.
   */
  KeyboardScroll: ComponentType<
    ScrollViewProps & {ref?: RefCallback<ScrollView>; footerHeight?: number}
  >
  /** Gives up the part of its height that the keyboard covers. */
  AboveKeyboard: ComponentType<ViewProps>
  /** Stands at the bottom of the screen, and on the keyboard while that is open. */
  OnKeyboard: ComponentType<
    ViewProps & {
      /** How much of its own height the keyboard may cover. */
      covered: number
    }
  >
}
