import {StyleSheet} from 'react-native'
import {useStore} from 'zustand'
import {simulatedPhone} from '../simulated/phone'
import type {Letters} from './types'

const {app} = simulatedPhone

const letters: Letters = {
  useLetterSize: () => useStore(app.settings, ({letterSize}) => letterSize),
  enlarged(style, size) {
    if (size === 1) return style
    const {fontSize, lineHeight} = StyleSheet.flatten(style) ?? {}
    return [
      style,
      fontSize !== undefined && {fontSize: fontSize * size},
      lineHeight !== undefined && {lineHeight: lineHeight * size},
    ]
  },
}

export const {useLetterSize, enlarged} = letters
