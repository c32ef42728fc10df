import {StyleSheet, useWindowDimensions, View} from 'react-native'
import type {Badge} from '@/api/achievements'
import {DARK_INK} from '@/components/cards/GradientCard'
import {Ground} from '@/components/cards/Ground'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'
import {BadgeCard} from './BadgeCard'
import {AMBER, GREEN} from './tones'

type Props = {tier: number; name: string; badges: readonly Badge[]}

/** Badges that are about as hard to get. */
export function BadgeGroup({tier, name, badges}: Props) {
  const earned = badges.filter(badge => badge.earned).length
  const isWhole = earned === badges.length
  const color = useTone('plain', isWhole ? GREEN : AMBER)
  const width = useTileWidth()
  return (
    <View style={styles.group}>
      <View style={styles.head}>
        <Ground color={AMBER} style={styles.tier}>
          <Text bold kind="small" color={DARK_INK}>
            {tier}
          </Text>
        </Ground>
        <Text role="heading" kind="heading" style={styles.name}>
          {name}
        </Text>
        <Text bold color={color}>
          {earned}/{badges.length}
        </Text>
        {isWhole && <LineIcon name="check-circle" size={15} color={color} />}
      </View>
      <View style={styles.tiles}>
        {badges.map(badge => (
          <View key={badge.key} style={[styles.place, {width}]}>
            <BadgeCard badge={badge} />
          </View>
        ))}
      </View>
    </View>
  )
}

/** Two beside each other, four on a screen that is wider than tall; half as many in large letters. */
function useTileWidth() {
  const {width, height} = useWindowDimensions()
  const isLarge = useLetterSize() >= 1.5
  if (width > height) return isLarge ? '50%' : '25%'
  return isLarge ? '100%' : '50%'
}

const styles = StyleSheet.create({
  group: {gap: space.m},
  head: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  tier: {
    minWidth: 24,
    minHeight: 24,
    paddingHorizontal: space.s,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
  },
  name: {flex: 1},
  tiles: {flexDirection: 'row', flexWrap: 'wrap', margin: -space.s / 2},
  place: {padding: space.s / 2},
})
