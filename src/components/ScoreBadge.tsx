import {StyleSheet, Text} from 'react-native'

type Props = {
  score: number
  max?: number
  color: string
  /** Of the "/100" behind the score. */
  mutedColor: string
  /** What the score means in a word. */
  band?: string
  size?: keyof typeof SIZES
}

const SIZES = {
  sm: {score: 16, rest: 9},
  md: {score: 22, rest: 10},
  lg: {score: 30, rest: 11},
}

export function ScoreBadge({score, max = 100, color, mutedColor, band, size = 'md'}: Props) {
  const {score: fontSize, rest} = SIZES[size]
  return (
    <Text style={[styles.score, {color, fontSize}]}>
      {score}
      <Text style={[styles.rest, {color: mutedColor, fontSize: rest}]}>/{max}</Text>
      {!!band && <Text style={[styles.rest, {color, fontSize: rest}]}> · {band}</Text>}
    </Text>
  )
}

const styles = StyleSheet.create({
  score: {fontWeight: '800', fontVariant: ['tabular-nums']},
  rest: {fontWeight: '600'},
})
