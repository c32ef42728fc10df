import {ScrollView, View} from 'react-native'
import type {Keyboard} from './types'

/** A browser brings the focused field into view by itself. */
const keyboard: Keyboard = {KeyboardScroll: ScrollView, AboveKeyboard: View}

export const {KeyboardScroll, AboveKeyboard} = keyboard
