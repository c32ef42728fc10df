import {ScrollView, View, type ViewStyle} from 'react-native'
import type {Keyboard} from './types'

/** The form holds its field in place by itself, as on a phone. */
const unanchored = {overflowAnchor: 'none'} as ViewStyle

/** A browser covers nothing, and brings the focused field into view by itself. */
const keyboard: Keyboard = {
  waitsForScreen: false,
  whenOpen() {},
  KeyboardScroll: ({footerHeight, style, ...props}) => (
    <ScrollView style={[unanchored, style]} {...props} />
  ),
  AboveKeyboard: View,
  OnKeyboard: ({covered, ...props}) => <View {...props} />,
}

export const {KeyboardScroll, AboveKeyboard, OnKeyboard, waitsForScreen, whenOpen} = keyboard
