import type {StyleProp, TextStyle} from 'react-native'

export type Letters = {
  /** The text size set on the phone: 1 is the usual one, 2 twice as large. */
  useLetterSize(): number
  /** A text's style at that size, in the browser. React Native on a phone enlarges texts by itself. */
  enlarged(style: StyleProp<TextStyle>, size: number): StyleProp<TextStyle>
}
