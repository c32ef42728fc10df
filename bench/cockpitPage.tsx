import {NavigationContainer} from '@react-navigation/native'
import {QueryClientProvider} from '@tanstack/react-query'
import {createRoot} from 'react-dom/client'
import {View} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {createStore, useStore} from 'zustand'
import {queryClient} from '@/api/cache/queryClient'
import type {CarValues} from '@/screens/liveCar/car/liveNumbers'
import {metricOf, OBD_METRICS} from '@/screens/liveCar/car/metrics'
import {LiveMap} from '@/screens/liveCar/cockpit/map/LiveMap'
import {useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import {useCockpitLayout} from '@/screens/liveCar/cockpit/sizes'
import {DASHBOARD_STYLES, pickDashboardStyle} from '@/screens/liveCar/cockpit/styles'
import {RainLayer} from '@/screens/liveCar/cockpit/weather/RainLayer'
import {type DemoSource, useDemoDrive} from '@/screens/liveCar/demo/useDemoDrive'

const FEED_MS = 20

/** Values of a hard drive. All of them change all the time and reach the red zones. */
function valuesAt(ms: number): CarValues {
  const wave = (seconds: number, from: number, to: number) =>
    from + ((to - from) * (1 - Math.cos((ms / 1000 / seconds) * 2 * Math.PI))) / 2
  const fast = {
    speedKmh: wave(20, 0, 210),
    rpm: wave(5, 800, 7500),
    throttlePct: wave(6, 0, 100),
    timestamp: ms,
  }
  const smoothed = {
    ...fast,
    engineLoadPct: wave(7, 10, 95),
    coolantTempC: wave(20, 70, 105),
    fuelLevelPct: wave(30, 20, 90),
    oilTempC: wave(25, 60, 120),
    controlModuleVoltage: wave(4, 13.6, 14.4),
  }
  return {fast, regular: smoothed, smoothed, fuelEconomy: null, findings: null}
}

const source = createStore<CarValues>(() => valuesAt(0))
const metrics = OBD_METRICS.map(def => metricOf(source, def))

/** Points that the map has in the cockpit. */
const MAP_HEIGHT = 205

/** The cockpit style with that id. "rain" is the first one over the map in heavy rain, "map" the map alone. */
function Cockpit({style}: {style: string}) {
  const hasMap = style === 'rain'
  const {gaugeSize, heroGaugeSize, ringSize, isPortrait} = useCockpitLayout(undefined, hasMap)
  const {Layout} = pickDashboardStyle(style)
  if (style === 'map') {
    return (
      <View style={{height: MAP_HEIGHT}}>
        <DrivenMap />
      </View>
    )
  }
  return (
    <View style={{height: '100%'}}>
      <Layout
        metrics={metrics}
        size={gaugeSize}
        heroSize={heroGaugeSize}
        ringSize={ringSize}
        isPortrait={isPortrait}
        mapMode={hasMap}
        mapSlot={() => <DrivenMap />}
        mapOverlay={<RainLayer level="violent" thunder light={false} />}
      />
    </View>
  )
}

function DrivenMap() {
  const drive = useDemoDrive(true)
  return drive && <FollowedDrive drive={drive} />
}

const FollowedDrive = ({drive}: {drive: DemoSource}) => (
  <LiveMap position={useStore(drive, state => state.position)} />
)

declare global {
  interface Window {
    cockpit: {
      styles: string[]
      show(style: string | null, mode?: 'dark' | 'light'): void
      set(ms: number): void
      drive(): () => void
      /** Feeds the values of some minutes as fast as the page takes them. */
      rush(minutes: number): Promise<void>
    }
  }
}

document.body.replaceChildren()
document.body.style.margin = '0'
const host = document.body.appendChild(document.createElement('div'))
host.style.height = '100vh'
const root = createRoot(host)

window.cockpit = {
  styles: DASHBOARD_STYLES.map(({id}) => id),
  show(style, mode = 'dark') {
    useCockpitThemeStore.setState({mode})
    root.render(
      style && (
        <QueryClientProvider client={queryClient}>
          <SafeAreaProvider>
            <NavigationContainer>
              <Cockpit key={style} style={style} />
            </NavigationContainer>
          </SafeAreaProvider>
        </QueryClientProvider>
      ),
    )
  },
  set: ms => source.setState(valuesAt(ms)),
  drive() {
    const start = performance.now()
    const feed = setInterval(() => source.setState(valuesAt(performance.now() - start)), FEED_MS)
    return () => clearInterval(feed)
  },
  async rush(minutes) {
    const end = minutes * 60_000
    for (let ms = 0; ms < end; ms += FEED_MS) {
      source.setState(valuesAt(ms))
      // Now and then the page gets to draw.
      if (ms % 10_000 === 0) await new Promise(requestAnimationFrame)
    }
  },
}
