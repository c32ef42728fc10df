import {ScrollView, useWindowDimensions, View, type ViewStyle} from 'react-native'
import type {Keyboard} from './types'

/** Switches the browser's scroll anchoring off: forms keep the focused field in place themselves. */
const unanchored = {overflowAnchor: 'none'} as ViewStyle

/** A browser's keyboard makes the page smaller and covers nothing, so there is nothing to make room for. */
const keyboard: Keyboard = {
  waitsForScreen: false,
  whenOpen() {},
  useLeavesLess(least) {
    const {height} = useWindowDimensions()
    // 0 before the page is laid out.
    return height > 0 && height < least
  },
  KeyboardScroll: ({footerHeight, style, ...props}) => (
    <ScrollView style={[unanchored, style]} {...props} />
  ),
  AboveKeyboard: View,
  OnKeyboard: ({covered, ...props}) => <View {...props} />,
}

export const {KeyboardScroll, AboveKeyboard, OnKeyboard, useLeavesLess, waitsForScreen, whenOpen} =
  keyboard
