import type {ComponentType, RefCallback} from 'react'
import type {ScrollView, ScrollViewProps, ViewProps} from 'react-native'

export type Keyboard = {
  /** Scrolls so that the field being typed in stays above the keyboard. */
  KeyboardScroll: ComponentType<ScrollViewProps & {ref?: RefCallback<ScrollView>}>
  /** Gives up the part of its height that the keyboard covers. */
  AboveKeyboard: ComponentType<ViewProps>
}
