import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'

type Props = {
  icon: IconName
  color: string
  ink?: string
  title?: string
  text: string
  /** A screen reader has said it by itself, on whatever screen. */
  isSaid?: boolean
  children?: ReactNode
}

const INK = '#FEF3C7'

/** By how it stands with the car. */
export const BANNER_COLORS = {ok: '#166534', warn: '#B45309', critical: '#B91C1C'} as const

/** A notice in a strong colour of its own, to be seen from behind the wheel. */
export const AlertBanner = ({icon, color, ink = INK, title, text, isSaid, children}: Props) => (
  <Ground color={color} role="status" aria-live={isSaid ? 'off' : 'polite'} style={styles.banner}>
    <LineIcon name={icon} size={16} color={ink} />
    <View style={styles.words}>
      {!!title && (
        <Text kind="strong" color={ink}>
          {title}
        </Text>
      )}
      <Text color={ink}>{text}</Text>
      {children}
    </View>
  </Ground>
)

export const BannerLine = ({text}: {text: string}) => (
  <Text kind="small" color={INK}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  banner: {flexDirection: 'row', gap: space.m, padding: space.m, borderRadius: radius.m},
  words: {flex: 1, gap: space.xs},
})
