import {useWindowDimensions} from 'react-native'
import type {Letters} from './types'

const letters: Letters = {
  useLetterSize: () => useWindowDimensions().fontScale,
  enlarged: style => style,
}

export const {useLetterSize, enlarged} = letters
