import {NavigationContainer} from '@react-navigation/native'
import {QueryClientProvider} from '@tanstack/react-query'
import {useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {queryClient} from '@/api/cache/queryClient'
import {Ground} from '@/components/cards/Ground'
import {Chip, ChipRow} from '@/components/choices/Chip'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {LANG_CODE, LANG_CYCLE, useI18nStore, useT} from '@/i18n'
import {useCockpitPalette, useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import {DashboardStylePicker} from '@/screens/liveCar/cockpit/stylePicker/DashboardStylePicker'
import {DASHBOARD_STYLES} from '@/screens/liveCar/cockpit/styles'
import {DEMO_ROUTE} from '@/screens/liveCar/demo/demoDrive'
import {useDemoDrive} from '@/screens/liveCar/demo/useDemoDrive'
import {cellsAround} from '@/services/gps/limits/cells'
import {__seedForDemo} from '@/services/gps/limits/tiles'
import {useThemeStore} from '@/stores/theme'
import {QuestionHost} from '../../overlays/QuestionHost'
import {ScenerySamples} from './ScenerySamples'
import {Cockpit} from './Stage'

/** The speed limits along the demo drive, which the server would send. */
function postLimits(): void {
  const points = DEMO_ROUTE.map(([lng, lat]): [number, number] => [lat, lng])
  const road = {id: 1, maxspeedKmh: 50, highway: 'primary', oneway: true, layer: 0, source: 'sign'}
  for (const [lat, lng] of points) {
    const [cell = ''] = cellsAround(lat, lng)
    __seedForDemo(cell, [{...road, points}])
  }
}
postLimits()

/** The whole driving cockpit on a drive through Hanoi: open the app with "?gallery=cockpit". */
export default function CockpitGallery() {
  const drive = useDemoDrive(true)
  const {bg} = useCockpitPalette()
  return (
    <QueryClientProvider client={queryClient}>
      <SafeAreaProvider>
        <NavigationContainer>
          <Ground color={bg} style={styles.page}>
            <Switches />
            {drive && (
              <ScrollView contentContainerStyle={styles.column}>
                <ScenerySamples drive={drive} />
                {DASHBOARD_STYLES.map(style => (
                  <View key={style.id} style={styles.row}>
                    <Cockpit style={style} drive={drive} width={780} height={360} />
                    <Cockpit style={style} drive={drive} width={360} height={780} />
                  </View>
                ))}
              </ScrollView>
            )}
          </Ground>
        </NavigationContainer>
        <QuestionHost />
      </SafeAreaProvider>
    </QueryClientProvider>
  )
}

function Switches() {
  const t = useT()
  const {mode, toggle} = useCockpitThemeStore()
  const setAppMode = useThemeStore(({setMode}) => setMode)
  const {lang, setLang} = useI18nStore()
  const [chosen, choose] = useState('analog')
  const [isChoosing, setChoosing] = useState(false)
  return (
    <View style={styles.switches}>
      <Text kind="title">{t('obd.gauge_theme_entry_title')}</Text>
      <ChipRow>
        <Chip
          small
          label="light"
          selected={mode === 'light'}
          onPress={() => {
            setAppMode(mode === 'light' ? 'dark' : 'light')
            toggle()
          }}
        />
        {LANG_CYCLE.map(other => (
          <Chip
            key={other}
            small
            label={LANG_CODE[other]}
            selected={other === lang}
            onPress={() => setLang(other)}
          />
        ))}
        <Chip small label={`picker: ${chosen}`} onPress={() => setChoosing(true)} />
      </ChipRow>
      <DashboardStylePicker
        visible={isChoosing}
        selectedId={chosen}
        vehicleName="Honda City"
        onSelect={choose}
        onClose={() => setChoosing(false)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  switches: {padding: space.l, gap: space.s},
  column: {padding: space.l, gap: space.xl},
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: space.xl},
})
