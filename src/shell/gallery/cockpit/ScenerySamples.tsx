import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {Chip} from '@/components/choices/Chip'
import {space} from '@/components/look'
import {CUSTOM_PID_DEFINITIONS} from '@/data/customPids'
import type {DemoSource} from '@/screens/liveCar/cockpit/demo/useDemoDrive'
import {useCockpitPalette, useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import {CockpitClock, CockpitDate} from '@/screens/liveCar/cockpit/scenery/CockpitClock'
import {CockpitWeather} from '@/screens/liveCar/cockpit/scenery/CockpitWeather'
import {CustomPidSheet} from '@/screens/liveCar/cockpit/scenery/CustomPidSheet'
import {ObdStatusChip} from '@/screens/liveCar/cockpit/scenery/ObdStatusChip'
import {PipCompactView} from '@/screens/liveCar/cockpit/scenery/PipCompactView'
import {RainLayer} from '@/screens/liveCar/cockpit/scenery/RainLayer'
import {SpeedLimitSign} from '@/screens/liveCar/cockpit/scenery/SpeedLimitSign'
import {useCockpitWeather} from '@/screens/liveCar/cockpit/scenery/useCockpitWeather'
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
