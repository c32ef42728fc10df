import {StyleSheet} from 'react-native'
import {Span, Text} from '../Text'

type Props = {
  score: number
  color: string
  /** Of the "/100" behind the score. */
  mutedColor: string
  /** What the score means in a word. */
  band?: string
  size?: keyof typeof KINDS
}

const KINDS = {sm: 'heading', md: 'title', lg: 'figure'} as const

export const ScoreBadge = ({score, color, mutedColor, band, size = 'md'}: Props) => (
  <Text bold kind={KINDS[size]} color={color} style={styles.score}>
    {score}
    <Span kind="caption" color={mutedColor}>
      /100
    </Span>
    {!!band && <Span kind="caption"> · {band}</Span>}
  </Text>
)

const styles = StyleSheet.create({score: {fontVariant: ['tabular-nums']}})
