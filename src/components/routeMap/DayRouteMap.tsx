import {useCallback, useState} from 'react'
import {createControl} from './control'
import {MapCard} from './MapCard'
import {ReplayBar} from './ReplayBar'
import {useRouteStyleStore} from './routeStyle'
import {isTimed, type Route} from './types'
import {usePage} from './usePage'

type Props = {
  /** In the order in which they were driven; compared by identity. */
  routes: readonly Route[]
  /** Of the map alone, without the replay bar. */
  height?: number
  enableReplay?: boolean
}

/** All trips of a day, each in its colour, and replayed as if they were one drive. */
export function DayRouteMap({routes, height = 260, enableReplay = false}: Props) {
  const weight = useRouteStyleStore(state => state.weight)
  const [control] = useState(createControl)
  const html = usePage(
    useCallback(
      ({buildDayHtml}, app) => buildDayHtml(app, {routes, weight, enableReplay}),
      [routes, weight, enableReplay],
    ),
  )
  return (
    <MapCard
      html={html}
      mapKey={routes.map(({points}) => points.length).join()}
      height={height}
      control={control}
      replayBar={enableReplay && routes.some(isTimed) && <ReplayBar control={control} />}
    />
  )
}
