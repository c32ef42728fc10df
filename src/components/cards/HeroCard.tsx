import {StyleSheet, type ViewProps} from 'react-native'
import {space} from '@/components/look'
import {GradientCard} from './GradientCard'

/** A night sky in both themes: what glows and sparkles needs the dark. */
const NIGHT = ['#312e81', '#0f172a'] as const

/** What the user has come to, above everything else. Its texts are white. */
export const HeroCard = ({style, ...props}: ViewProps) => (
  <GradientCard shade={NIGHT} style={[styles.card, style]} {...props} />
)

export const WHITE = '#ffffff'
export const PALE = '#c7d2fe'
export const GOLD = '#fbbf24'

const styles = StyleSheet.create({
  card: {alignItems: 'center', gap: space.m, padding: space.l, paddingVertical: space.xl},
})
