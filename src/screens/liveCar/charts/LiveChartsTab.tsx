import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useStore} from 'zustand'
import {PillButton} from '@/components/buttons/PillButton'
import {toggled} from '@/components/choices/Chip'
import {Segments} from '@/components/choices/Segments'
import {GroundColor} from '@/components/ink'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {type LiveHistorySample, liveHistoryOf} from '@/screens/liveCar/car/liveHistory'
import {type CarSource, tellsValues} from '@/screens/liveCar/car/liveNumbers'
import type {CockpitMetric, MetricKey} from '@/screens/liveCar/car/metrics'
import {useColors} from '@/stores/theme'
import type {LiveCar} from '../car/liveCar'
import {chartedMetrics, GAP, type Minutes, SIDE, tileWidth, WINDOWS, windowOf} from './chartWindow'
import {SparkTile} from './SparkTile'

/** How the values of the last minutes went. */
export function LiveChartsTab({car: {values, capability, isConnected}}: {car: LiveCar}) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const letterSize = useLetterSize()
  const [width, setWidth] = useState(0)
  const [minutes, setMinutes] = useState<Minutes>('5')
  const [isPaused, setPaused] = useState(false)
  const [isPicking, setPicking] = useState(false)
  const [hidden, setHidden] = useState<readonly MetricKey[]>([])

  const all = useSamples(values, isPaused)
  const {samples, ...bounds} = windowOf(all, Number(minutes))
  const isSilent = useStore(values, state => !!state.smoothed && !tellsValues(state))
  const metrics = chartedMetrics(all, capability?.supportedPids ?? null)
  const isNarrow = width / letterSize < 480
  const pick = t('obd.chart_pick_sensor')
  const pause = t(isPaused ? 'obd.chart_resume' : 'obd.chart_pause')

  const toggle = (key: MetricKey) =>
    setHidden(hidden.includes(key) ? hidden.filter(other => other !== key) : [...hidden, key])

  return (
    <View style={styles.tab} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.controls}>
        <View style={styles.windows}>
          <Segments<Minutes>
            choices={WINDOWS.map(id => ({id, label: t(`obd.chart_window_${id}`)}))}
            selectedId={minutes}
            onSelect={setMinutes}
          />
        </View>
        <View style={styles.buttons}>
          <PillButton
            icon="sliders-h"
            label={pick}
            text={isNarrow ? undefined : pick}
            onPress={() => setPicking(!isPicking)}
          />
          <PillButton
            icon={isPaused ? 'play' : 'pause'}
            label={pause}
            text={isNarrow ? undefined : pause}
            active={isPaused}
            onPress={() => setPaused(!isPaused)}
          />
        </View>
      </View>
      <ScrollView contentContainerStyle={{paddingBottom: SIDE + bottom}}>
        {isPicking && (
          <View style={styles.chips}>
            {metrics.map(def => (
              <SensorChip
                key={def.key}
                def={def}
                isShown={!hidden.includes(def.key)}
                onPress={() => toggle(def.key)}
              />
            ))}
          </View>
        )}
        {(samples.length < 2 || !isConnected || isSilent) && (
          <Text tone="quiet" style={styles.line}>
            {t(
              !isConnected
                ? 'obd.tab_not_connected'
                : isSilent
                  ? 'obd.no_data_title'
                  : 'obd.chart_waiting',
            )}
          </Text>
        )}
        <View style={styles.tiles}>
          {width > 0 &&
            metrics
              .filter(({key}) => !hidden.includes(key))
              .map(def => (
                <SparkTile
                  key={def.key}
                  def={def}
                  samples={samples}
                  width={tileWidth(width, letterSize)}
                  {...bounds}
                />
              ))}
        </View>
      </ScrollView>
      {isPaused && (
        <Text bold tone="quiet" style={styles.line}>
          {t('obd.chart_paused')}
        </Text>
      )}
    </View>
  )
}

/** The samples to draw. During a pause they stay as they were, while the history goes on. */
function useSamples(values: CarSource, isPaused: boolean): readonly LiveHistorySample[] {
  const history = liveHistoryOf(values)
  const [samples, setSamples] = useState<readonly LiveHistorySample[]>(() => [
    ...history.getSamples(),
  ])
  useEffect(() => {
    if (isPaused) return
    const update = () => setSamples([...history.getSamples()])
    update()
    return history.subscribe(update)
  }, [history, isPaused])
  return samples
}

type ChipProps = {def: CockpitMetric; isShown: boolean; onPress(): void}

function SensorChip({def: {labelKey, color}, isShown, onPress}: ChipProps) {
  const t = useT()
  const {background, border} = useColors()
  const ground = isShown ? tintOn(background, color, 0x22 / 0xff) : background
  return (
    <Touch {...toggled(isShown)} onPress={onPress}>
      <View style={[styles.chip, {backgroundColor: ground, borderColor: isShown ? color : border}]}>
        <GroundColor value={ground}>
          <Text kind="small" tone={isShown ? 'plain' : 'quiet'}>
            {t(labelKey)}
          </Text>
        </GroundColor>
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  tab: {flex: 1},
  controls: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.s,
    paddingHorizontal: SIDE,
    paddingVertical: space.s,
  },
  windows: {flexGrow: 1, flexShrink: 1, maxWidth: 300},
  buttons: {flexDirection: 'row', gap: space.s},
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: space.s,
    paddingHorizontal: SIDE,
    paddingBottom: space.s,
  },
  chip: {
    paddingHorizontal: space.m,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: radius.round,
  },
  line: {textAlign: 'center', padding: space.s},
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: GAP, paddingHorizontal: SIDE},
})
