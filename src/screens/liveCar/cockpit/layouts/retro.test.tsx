import {render} from '@testing-library/react'
import {contrast} from '@/components/ink'
import {steady} from '@/screens/liveCar/car/liveNumbers'
import {OBD_METRICS} from '@/screens/liveCar/car/metrics'
import {type CockpitMode, useCockpitThemeStore} from '../palette'
import {RETRO_CHROME, RetroLayout} from './RetroLayout'

const SIZES = {size: 200, heroSize: 300, ringSize: 50, isPortrait: false}

const cases = (['dark', 'light'] satisfies CockpitMode[]).flatMap(mode => [
  {mode, share: 0.2},
  {mode, share: 0.4},
  {mode, share: 0.9},
])

it.each(cases)('keeps its needles in sight in the $mode theme, up to $share', ({mode, share}) => {
  useCockpitThemeStore.setState({mode})
  const metrics = OBD_METRICS.map(def => ({def, value: steady(def.max * share)}))
  const {container} = render(<RetroLayout {...SIZES} metrics={metrics} />)
  const needles = [...container.querySelectorAll('polygon')].map(
    needle => needle.getAttribute('fill') ?? '',
  )
  expect(needles).toHaveLength(2)
  for (const color of needles) expect(contrast(RETRO_CHROME[mode].bg, color)).toBeGreaterThan(3)
})
