import {render, screen} from '@testing-library/react'
import {contrast} from '@/components/ink'
import {steady} from '@/screens/liveCar/car/liveNumbers'
import {OBD_METRICS} from '@/screens/liveCar/car/metrics'
import {type CockpitMode, useCockpitThemeStore} from '../palette'
import {RACING_CHROME, RacingLayout} from './RacingLayout'

const SIZES = {size: 200, heroSize: 300, ringSize: 50, isPortrait: false}

/** As "#rrggbb"; a browser says "rgb(1, 2, 3)". */
const hex = (color: string) =>
  `#${(color.match(/\d+/g) ?? []).map(part => Number(part).toString(16).padStart(2, '0')).join('')}`

const cases = (['dark', 'light'] satisfies CockpitMode[]).flatMap(mode => [
  {mode, rpm: 2250, lit: 2},
  {mode, rpm: 3500, lit: 4},
  {mode, rpm: 7600, lit: 8},
])

it.each(cases)('can be read in the $mode theme at $rpm a minute', ({mode, rpm, lit}) => {
  useCockpitThemeStore.setState({mode})
  const metrics = OBD_METRICS.map(def => ({def, value: steady(def.key === 'rpm' ? rpm : 50)}))
  const {container} = render(<RacingLayout {...SIZES} metrics={metrics} />)
  const {bg} = RACING_CHROME[mode]

  const figures = screen.getAllByText(`${rpm}`).map(figure => getComputedStyle(figure).color)
  expect(Math.min(...figures.map(color => contrast(bg, hex(color))))).toBeGreaterThan(4.5)
  // The track is the first of them, and may be faint.
  const arcs = [...container.querySelectorAll('path')].slice(1)
  const colors = arcs.map(arc => arc.getAttribute('stroke') ?? '').filter(color => color[0] === '#')
  expect(Math.min(...colors.map(color => contrast(bg, color)))).toBeGreaterThan(3)

  const lights = [...container.querySelectorAll('div')].filter(({style}) => style.boxShadow)
  expect(lights).toHaveLength(lit)
})
