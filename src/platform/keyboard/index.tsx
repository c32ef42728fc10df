import {KeyboardAvoidingView, KeyboardAwareScrollView} from 'react-native-keyboard-controller'
import type {Keyboard} from './types'

/** Leaves room for the line under the field: its error or its hint. */
const ROOM_BELOW = 48

const keyboard: Keyboard = {
  KeyboardScroll: props => <KeyboardAwareScrollView bottomOffset={ROOM_BELOW} {...props} />,
  AboveKeyboard: props => <KeyboardAvoidingView behavior="padding" {...props} />,
}

export const {KeyboardScroll, AboveKeyboard} = keyboard
