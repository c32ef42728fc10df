import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import Animated, {useReducedMotion} from 'react-native-reanimated'
import type {HomeSuggestion} from '@/api/home'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {type IconName, safeFaIcon} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {type Tone, useTone} from '@/components/ink'
import {NameAndNote} from '@/components/labels/NameAndNote'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {openReminders, openTab} from '@/navigation/tabs'
import {todayStr} from '@/region/day'
import {useColors} from '@/stores/theme'
import type {Choices} from './opening'

type Props = {
  suggestions: readonly HomeSuggestion[]
  vehicleId: number
  choices: Choices
  choose(change: Partial<Choices>): void
}

/** What is worth doing today, in the server's words. */
export function SuggestionsCard({suggestions, vehicleId, choices, choose}: Props) {
  const t = useT()
  const color = useTone('primary')
  const wayTo = useWays(vehicleId)
  const {isCollapsed} = choices
  const isNew = choices.seenOn !== todayStr()

  return (
    <Card style={styles.card}>
      <Touch
        aria-expanded={!isCollapsed}
        onPress={() => choose({isCollapsed: !isCollapsed, seenOn: todayStr()})}
        style={styles.row}
      >
        <View style={styles.icon}>
          <LineIcon name="lightbulb" size={16} color={color} />
        </View>
        <Text role="heading" kind="strong" tone="primary" style={styles.words}>
          {t('home.suggestions_title')}
        </Text>
        <Chevron expanded={!isCollapsed} />
      </Touch>
      {!isCollapsed &&
        suggestions.map((suggestion, place) => {
          const open = wayTo(suggestion.covers ?? '')
          return (
            <Suggestion
              key={suggestion.key ?? place}
              suggestion={suggestion}
              onPress={
                open &&
                (() => {
                  if (isNew) choose({seenOn: todayStr()})
                  open()
                })
              }
            />
          )
        })}
      {isNew && <Glow />}
    </Card>
  )
}

function useWays(vehicleId: number) {
  const navigation = useNavigation()
  return (covers: string): (() => void) | undefined => {
    if (/^(legal|maint)/.test(covers)) return () => openReminders(navigation, vehicleId)
    if (covers === 'consumption') {
      const params = {tab: 1, vehicleId, _ts: Date.now()} as const
      return () => openTab(navigation, {screen: 'Management', params})
    }
    if (covers === 'odo') return () => navigation.navigate('OdometerList', {vehicleId})
    if (covers === 'obd') return () => navigation.navigate('ObdDtcList', {vehicleId})
  }
}

const LOOKS: Partial<Record<string, {tone: Tone; icon: IconName}>> = {
  urgent: {tone: 'error', icon: 'exclamation-triangle'},
  warn: {tone: 'warning', icon: 'exclamation-circle'},
  info: {tone: 'primary', icon: 'info-circle'},
  good: {tone: 'success', icon: 'thumbs-up'},
}

type RowProps = {suggestion: HomeSuggestion; onPress?: () => void}

function Suggestion({suggestion, onPress}: RowProps) {
  const {border} = useColors()
  const {severity, icon, title, why} = suggestion
  const look = LOOKS[severity ?? 'info'] ?? {tone: 'primary', icon: 'lightbulb'}
  const color = useTone(look.tone)
  const style = [styles.row, styles.below, {borderTopColor: border}]
  const content = (
    <>
      <View style={styles.icon}>
        <LineIcon name={icon ? safeFaIcon(icon) : look.icon} size={16} color={color} />
      </View>
      <NameAndNote name={title} note={why} />
      {onPress && <Chevron />}
    </>
  )
  return onPress ? (
    <Touch onPress={onPress} style={style}>
      {content}
    </Touch>
  ) : (
    <View style={style}>{content}</View>
  )
}

/** Calls for a look at what is new today. */
function Glow() {
  const {primary} = useColors()
  const lessMotion = useReducedMotion()
  return <Animated.View style={[styles.glow, {borderColor: primary}, !lessMotion && BREATHING]} />
}

const BREATHING = {
  animationName: {from: {opacity: 0}, to: {opacity: 1}},
  animationDuration: 700,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const

const styles = StyleSheet.create({
  card: {padding: 0},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
  },
  below: {borderTopWidth: 1},
  icon: {minWidth: 20, alignItems: 'center'},
  words: {flex: 1},
  glow: {
    ...StyleSheet.absoluteFill,
    margin: -1,
    borderWidth: 2,
    borderRadius: radius.m,
    pointerEvents: 'none',
  },
})
