import {createRoot} from 'react-dom/client'
import {View} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {createStore} from 'zustand'
import {ParameterList} from '@/screens/liveCar/sensors/ParameterList'
import {PARAMETERS} from '@/screens/liveCar/sensors/parameters'
import type {Readings} from '@/screens/liveCar/sensors/useReadings'

const ROWS = 300
const FEED_MS = 500
/** How far the finger scrolls, in points a frame. */
const STEP = 20

const rows = Array.from({length: ROWS}, (_, place) => PARAMETERS[place % PARAMETERS.length]).filter(
  row => row !== undefined,
)

/** Readings in which every value has changed since the last turn. */
function readingsAt(turn: number): Readings {
  const keys = rows.map(row => ('live' in row ? row.live : row.extended))
  const values = Object.fromEntries(keys.map((key, place) => [key, place + turn]))
  return {
    live: values as Readings['live'],
    extended: values as Readings['extended'],
    engineRunSeconds: turn,
    findings: [],
    volts: [],
  }
}
const readings = createStore<Readings>(() => readingsAt(0))

declare global {
  interface Window {
    sensors: {
      /** Counts the frames drawn in some seconds while values come in, with or without scrolling. */
      frames(seconds: number, isScrolled: boolean): Promise<number>
      /** Feeds so many readings in which nothing has changed. */
      stand(times: number): void
    }
  }
}

document.body.style.margin = '0'
const host = document.body.appendChild(document.createElement('div'))
createRoot(host).render(
  <SafeAreaProvider>
    <View style={{height: window.innerHeight}}>
      <ParameterList parameters={rows} readings={readings} supported={null} />
    </View>
  </SafeAreaProvider>,
)

window.sensors = {
  async frames(seconds, isScrolled) {
    const frame = () => new Promise<number>(requestAnimationFrame)
    const list = [...document.querySelectorAll('div')].reduce((one, other) =>
      other.scrollHeight > one.scrollHeight ? other : one,
    )
    const end = list.scrollHeight - list.clientHeight
    let turn = 0
    const feed = setInterval(() => isScrolled && readings.setState(readingsAt(++turn)), FEED_MS)
    const start = await frame()
    let count = 0
    for (let now = start; now < start + seconds * 1000; now = await frame()) {
      count++
      // Down and up again. The place is counted: asking the list for it would cost a layout.
      const way = (count * STEP) % (2 * end)
      if (isScrolled) list.scrollTop = Math.min(way, 2 * end - way)
    }
    clearInterval(feed)
    return count
  },
  stand(times) {
    for (let time = 0; time < times; time++) readings.setState({...readings.getState()})
  },
}
