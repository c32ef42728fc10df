import {ScrollView, View} from 'react-native'
import type {Keyboard} from './types'

/** A browser brings the focused field into view by itself. */
const keyboard: Keyboard = {
  waitsForScreen: false,
  KeyboardScroll: ({footerHeight, ...props}) => <ScrollView {...props} />,
  AboveKeyboard: View,
  OnKeyboard: ({covered, ...props}) => <View {...props} />,
}

export const {KeyboardScroll, AboveKeyboard, OnKeyboard, waitsForScreen} = keyboard
