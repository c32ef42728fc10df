import {type RouteProp, useRoute} from '@react-navigation/native'
import {useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext, useSafeAreaInsets} from 'react-native-safe-area-context'
import {TopTabs} from '@/components/page/TopTabs'
import {useT} from '@/i18n'
import type {TabRoutes} from '@/navigation/routes'
import ReportsScreen from '../reports/ReportsScreen'
import GpsTripsScreen from '../trips/GpsTripsScreen'
import {TimelineScreen} from './TimelineScreen'

/** The Stats tab: what happened to a vehicle, what it cost and where it went. */
export default function ThongKeScreen() {
  const t = useT()
  const insets = useSafeAreaInsets()
  // The tabs above keep clear of the status bar for what is below them.
  const below = useMemo(() => ({...insets, top: 0}), [insets])
  const [shown, show] = useShownView()
  return (
    <View style={styles.screen}>
      <TopTabs
        choices={[
          {id: 0, icon: 'history', label: t('stats.tab_timeline')},
          {id: 1, icon: 'chart-bar', label: t('stats.tab_reports')},
          {id: 2, icon: 'route', label: t('stats.tab_trips')},
        ]}
        selectedId={shown}
        onSelect={id => show(id)}
      />
      <SafeAreaInsetsContext value={below}>
        {shown === 0 && <TimelineScreen />}
        {shown === 1 && <ReportsScreen />}
        {shown === 2 && <GpsTripsScreen embedded />}
      </SafeAreaInsetsContext>
    </View>
  )
}

/** The view last tapped, until another screen opens the tab for a certain view, be it the same as before. */
function useShownView() {
  const {params} = useRoute<RouteProp<TabRoutes, 'Stats'>>()
  const [shown, show] = useState<0 | 1 | 2>(0)
  const [followed, follow] = useState<typeof params>()
  if (params !== followed) {
    follow(params)
    const tab = params?.tab
    if (tab === 0 || tab === 1 || tab === 2) show(tab)
  }
  return [shown, show] as const
}

const styles = StyleSheet.create({screen: {flex: 1}})
