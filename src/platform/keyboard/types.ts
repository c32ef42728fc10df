import type {ComponentType} from 'react'
import type {ScrollViewProps, ViewProps} from 'react-native'

export type Keyboard = {
  /** Scrolls so that the field being typed in stays above the keyboard. */
  KeyboardScroll: ComponentType<ScrollViewProps>
  /** Gives up the part of its height that the keyboard covers. */
  AboveKeyboard: ComponentType<ViewProps>
}
