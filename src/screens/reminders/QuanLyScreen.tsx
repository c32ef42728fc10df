import {type RouteProp, useNavigation, useRoute} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {space} from '@/components/look'
import {TopTab, TopTabs} from '@/components/page/TopTabs'
import {useT} from '@/i18n'
import type {TabRoutes} from '@/navigation/routes'
import {useColors} from '@/stores/theme'
import HealthScreen from '../health/HealthScreen'
import {RemindersScreen} from './RemindersScreen'

/** The Management tab: what a vehicle will need, how it does, and the way to what was done. */
export default function QuanLyScreen() {
  const t = useT()
  const navigation = useNavigation()
  const {border} = useColors()
  const [shown, show] = useShownView()
  return (
    <View style={styles.screen}>
      <TopTabs
        choices={[
          {id: 0, icon: 'calendar-alt', label: t('management.tab_reminders')},
          {id: 1, icon: 'heartbeat', label: t('management.tab_health')},
        ]}
        selectedId={shown}
        onSelect={id => show(id)}
      >
        <View style={[styles.shortcut, {borderLeftColor: border}]}>
          <TopTab
            icon="wrench"
            label={t('nav.tab_services')}
            onPress={() => navigation.navigate('Services')}
          />
        </View>
      </TopTabs>
      {shown === 0 ? <RemindersScreen /> : <HealthScreen />}
    </View>
  )
}

/** The view that was last tapped, until the tab is opened for a certain one. */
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

const styles = StyleSheet.create({
  screen: {flex: 1},
  shortcut: {flex: 0.75, marginVertical: space.s, borderLeftWidth: 1},
})
