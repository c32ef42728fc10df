import {Dimensions} from 'react-native'
import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardController,
  KeyboardEvents,
  KeyboardStickyView,
  useKeyboardState,
} from 'react-native-keyboard-controller'
import type {Keyboard} from './types'

/** Leaves room for the line under the field: its error or its hint. */
const ROOM_BELOW = 48

const keyboard: Keyboard = {
  waitsForScreen: true,
  whenOpen(then) {
    if (KeyboardController.isVisible()) return then()
    const opening = KeyboardEvents.addListener('keyboardDidShow', () => {
      opening.remove()
      then()
    })
  },
  useLeavesLess: least =>
    useKeyboardState(
      ({isVisible, height}) => isVisible && Dimensions.get('window').height - height < least,
    ),
  KeyboardScroll: ({footerHeight = 0, ...props}) => (
    <KeyboardAwareScrollView bottomOffset={ROOM_BELOW + footerHeight} {...props} />
  ),
  AboveKeyboard: props => <KeyboardAvoidingView behavior="padding" automaticOffset {...props} />,
  OnKeyboard: ({covered, ...props}) => <KeyboardStickyView offset={{opened: covered}} {...props} />,
}

export const {KeyboardScroll, AboveKeyboard, OnKeyboard, useLeavesLess, waitsForScreen, whenOpen} =
  keyboard
