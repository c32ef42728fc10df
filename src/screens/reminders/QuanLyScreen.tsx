import {type RouteProp, useNavigation, useRoute} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Ground} from '@/components/Ground'
import {Icon, type IconName} from '@/components/Icon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import type {TabRoutes} from '@/navigation/routes'
import {useColors} from '@/stores/theme'
import HealthScreen from '../health/HealthScreen'
import {RemindersScreen} from './RemindersScreen'

/** The Management tab: what a vehicle will need, how it does, and the way to what was done. */
export default function QuanLyScreen() {
  const t = useT()
  const navigation = useNavigation()
  const {surface, border} = useColors()
  const {top, left, right} = useSafeAreaInsets()
  const [shown, show] = useShownView()
  return (
    <View style={styles.screen}>
      <Ground
        color={surface}
        style={[
          styles.bar,
          {borderBottomColor: border, paddingTop: top, paddingLeft: left, paddingRight: right},
        ]}
      >
        <View role="tablist" style={styles.tabs}>
          <Entry
            icon="calendar-alt"
            label={t('management.tab_reminders')}
            isShown={shown === 0}
            onPress={() => show(0)}
          />
          <Entry
            icon="heartbeat"
            label={t('management.tab_health')}
            isShown={shown === 1}
            onPress={() => show(1)}
          />
        </View>
        <View style={[styles.shortcut, {borderLeftColor: border}]}>
          <Entry
            icon="wrench"
            label={t('nav.tab_services')}
            onPress={() => navigation.navigate('Services')}
          />
        </View>
      </Ground>
      {shown === 0 ? <RemindersScreen /> : <HealthScreen embedded />}
    </View>
  )
}

/** The one last tapped, until somebody opens the tab for a certain one. */
function useShownView() {
  const {params} = useRoute<RouteProp<TabRoutes, 'Management'>>()
  const {tab, _ts} = params ?? {}
  const [shown, show] = useState<0 | 1>(0)
  const [followed, follow] = useState<string>()
  const wish = `${tab} ${_ts}`
  if (wish !== followed) {
    follow(wish)
    if (tab === 0 || tab === 1) show(tab)
  }
  return [shown, show] as const
}

type EntryProps = {
  icon: IconName
  label: string
  /** Left out for a way to another screen. */
  isShown?: boolean
  onPress(): void
}

function Entry({icon, label, isShown, onPress}: EntryProps) {
  const {primary} = useColors()
  const tone = isShown ? 'primary' : 'quiet'
  const color = useTone(tone)
  const leadsAway = isShown === undefined
  const {width, height} = useWindowDimensions()
  return (
    <Touch
      role={leadsAway ? 'link' : 'tab'}
      aria-selected={isShown}
      onPress={onPress}
      style={[styles.entry, width > height && styles.low, isShown && {borderBottomColor: primary}]}
    >
      <View style={styles.icons}>
        <Icon name={icon} size={16} color={color} />
        {leadsAway && <Icon name="external-link-alt" size={9} color={color} />}
      </View>
      <Text
        bold
        kind="small"
        tone={tone}
        // The longest name still has to fit beside the others.
        maxFontSizeMultiplier={1.5}
        style={styles.label}
      >
        {label}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  bar: {flexDirection: 'row', borderBottomWidth: 1},
  tabs: {flexDirection: 'row', flex: 2},
  shortcut: {flex: 0.75, marginVertical: space.s, borderLeftWidth: 1},
  entry: {
    flex: 1,
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: space.xs,
    paddingVertical: space.s,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  // A phone on its side has no height to give away.
  low: {flexDirection: 'row', gap: space.s},
  icons: {flexDirection: 'row', gap: space.xs},
  label: {textAlign: 'center'},
})
