import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardStickyView,
} from 'react-native-keyboard-controller'
import type {Keyboard} from './types'

/** Leaves room for the line under the field: its error or its hint. */
const ROOM_BELOW = 48

const keyboard: Keyboard = {
  waitsForScreen: true,
  KeyboardScroll: ({footerHeight = 0, ...props}) => (
    <KeyboardAwareScrollView bottomOffset={ROOM_BELOW + footerHeight} {...props} />
  ),
  AboveKeyboard: props => <KeyboardAvoidingView behavior="padding" {...props} />,
  OnKeyboard: ({covered, ...props}) => <KeyboardStickyView offset={{opened: covered}} {...props} />,
}

export const {KeyboardScroll, AboveKeyboard, OnKeyboard, waitsForScreen} = keyboard
