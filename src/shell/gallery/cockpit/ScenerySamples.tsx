import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Chip} from '@/components/choices/Chip'
import {space} from '@/components/look'
import {CUSTOM_PID_DEFINITIONS} from '@/data/customPids'
import {ObdStatusChip} from '@/screens/liveCar/cockpit/cluster/ObdStatusChip'
import {CockpitClock, CockpitDate} from '@/screens/liveCar/cockpit/hud/CockpitClock'
import {useCockpitPalette, useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import {PipCompactView} from '@/screens/liveCar/cockpit/pip/PipCompactView'
import {SpeedLimitSign} from '@/screens/liveCar/cockpit/speedSign/SpeedLimitSign'
import {CustomPidSheet} from '@/screens/liveCar/cockpit/tools/CustomPidSheet'
import {CockpitWeather} from '@/screens/liveCar/cockpit/weather/CockpitWeather'
import {RainLayer} from '@/screens/liveCar/cockpit/weather/RainLayer'
import {useCockpitWeather} from '@/screens/liveCar/cockpit/weather/useCockpitWeather'
import type {DemoSource} from '@/screens/liveCar/demo/useDemoDrive'
import {Stage} from './Stage'

/** What stands around the gauges, in each weather in turn, and the small windows. */
export function ScenerySamples({drive}: {drive: DemoSource}) {
  const isLight = useCockpitThemeStore(({mode}) => mode === 'light')
  const {bg, text, textDim} = useCockpitPalette()
  const weather = useCockpitWeather(null, true)
  const fast = useStore(drive, values => values.fast)
  const [hasRain, setRain] = useState(true)
  const [isListOpen, openList] = useState(false)
  return (
    <>
      <View style={styles.row}>
        <Stage width={780} height={200}>
          {hasRain && weather?.rain && <RainLayer {...weather.rain} light={isLight} />}
          <View style={styles.top}>
            <SpeedLimitSign size={64} />
            <View>
              <CockpitClock color={text} fontSize={26} halo={bg} />
              <CockpitDate color={text} halo={bg} />
            </View>
            <CockpitWeather
              weather={weather}
              color={textDim}
              fontSize={15}
              framed={false}
              halo={bg}
              effectOff={!hasRain}
              accessibilityLabel="Rain"
              onPress={() => setRain(!hasRain)}
            />
          </View>
        </Stage>
        <Stage width={260} height={146}>
          <PipCompactView speedKmh={fast?.speedKmh ?? null} rpm={fast?.rpm ?? null} />
        </Stage>
        <View>
          <ObdStatusChip reconnecting everConnected color={text} />
          <ObdStatusChip reconnecting={false} everConnected color={text} onPress={() => {}} />
          <ObdStatusChip reconnecting={false} everConnected={false} color={text} />
          <Chip small label="maker's values" onPress={() => openList(true)} />
        </View>
      </View>
      <CustomPidSheet
        visible={isListOpen}
        defs={CUSTOM_PID_DEFINITIONS.slice(0, 12)}
        onClose={() => openList(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.xl},
  top: {flexDirection: 'row', justifyContent: 'space-between', padding: space.m},
})
