import type {StyleProp, TextStyle} from 'react-native'

export type Letters = {
  /** How much larger than usual the user wants letters: 1 is the phone's own size. */
  useLetterSize(): number
  /** A text's style at that size, where the toolkit doesn't see to it. */
  enlarged(style: StyleProp<TextStyle>, size: number): StyleProp<TextStyle>
}
