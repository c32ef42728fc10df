import {StyleSheet, View} from 'react-native'
import {DARK_INK, GradientCard} from '@/components/cards/GradientCard'
import {GOLD, PALE, WHITE} from '@/components/cards/HeroCard'
import {Avatar} from '@/components/icons/Avatar'
import {Icon} from '@/components/icons/Icon'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {RankGroup} from './rankGroups'
import {useValueText} from './useValueText'

type Place = {shade: readonly [string, string]; height: number; avatar: number}

const FIRST: Place = {shade: ['#fde047', '#f59e0b'], height: 64, avatar: 68}
const SECOND: Place = {shade: ['#cbd5e1', '#94a3b8'], height: 56, avatar: 52}
const THIRD: Place = {shade: ['#fb923c', '#ea580c'], height: 48, avatar: 52}

type Props = {groups: readonly RankGroup[]; unit: string}

/** The first three ranks, the highest in the middle. */
export const Podium = ({groups: [first, second, third], unit}: Props) => (
  <View style={styles.podium}>
    <PodiumColumn group={second} place={SECOND} unit={unit} />
    <PodiumColumn group={first} place={FIRST} unit={unit} />
    <PodiumColumn group={third} place={THIRD} unit={unit} />
  </View>
)

type ColumnProps = {group: RankGroup | undefined; place: Place; unit: string}

function PodiumColumn({group, place: {shade, height, avatar}, unit}: ColumnProps) {
  const t = useT()
  const valueText = useValueText()
  if (!group) return <View style={styles.column} />
  const {rank, members} = group
  const me = members.find(({is_me}) => is_me)
  const shown = me ?? members[0]
  const [, medal] = shade
  return (
    <View style={styles.column}>
      <Icon name="crown" size={height / 4} color={medal} />
      <Avatar user={shown} size={avatar} ring={me ? GOLD : medal} />
      <View style={styles.words}>
        <Text bold kind="small" color={me ? GOLD : WHITE} numberOfLines={2} {...LARGEST} centred>
          {shown.name}
        </Text>
        {members.length > 1 && (
          <Text kind="caption" color={PALE} {...LARGEST} centred>
            {t('leaderboard.tied_count', {n: members.length - 1})}
          </Text>
        )}
        <Text kind="caption" color={PALE} {...LARGEST} centred>
          {valueText(shown.value, unit)}
        </Text>
      </View>
      <GradientCard shade={shade} style={[styles.pedestal, {minHeight: height}]}>
        <Icon name="trophy" size={13} color={DARK_INK} />
        <Text kind="strong" color={DARK_INK} {...LARGEST}>
          #{rank}
        </Text>
      </GradientCard>
    </View>
  )
}

/** Three names stand beside each other. */
const LARGEST = {maxFontSizeMultiplier: 1.4}

const styles = StyleSheet.create({
  podium: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'flex-end', gap: space.s},
  column: {flex: 1, alignItems: 'center', gap: space.s},
  words: {alignSelf: 'stretch'},
  pedestal: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: space.xs,
    borderRadius: 0,
    borderTopLeftRadius: radius.m,
    borderTopRightRadius: radius.m,
  },
})
