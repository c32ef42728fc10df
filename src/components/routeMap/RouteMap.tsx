import {useCallback, useEffect, useState} from 'react'
import {useT} from '@/i18n'
import type {Place} from '@/services/gps/geometry'
import {createControl} from './control'
import {MapCard} from './MapCard'
import {ReplayBar} from './ReplayBar'
import {useRouteStyleStore} from './routeStyle'
import {StyleButton} from './StyleButton'
import {DRIVE_EVENT_COLORS, type DriveEvent, isTimed} from './types'
import {usePage} from './usePage'

type Props = {
  points: readonly Place[]
  /** Of the map alone, without the replay bar. */
  height?: number
  /** For a trip that is still being recorded: the map follows its last point. */
  live?: boolean
  /** Places to point out. */
  markers?: readonly Place[]
  showStyleControl?: boolean
  /** Milliseconds, one for each point. */
  times?: readonly number[]
  /** Works only with `times`. */
  enableReplay?: boolean
  /** In km/h, one for each point. */
  speeds?: readonly number[]
  driveEvents?: readonly DriveEvent[]
}

const none: readonly never[] = []

/** One route on a street map, with its replay. Lists are compared by identity: keep them between drawings. */
export function RouteMap({
  points,
  height = 240,
  live = false,
  markers = none,
  showStyleControl,
  times,
  enableReplay = false,
  speeds,
  driveEvents = none,
}: Props) {
  const t = useT()
  const {color, weight} = useRouteStyleStore()
  const [control] = useState(createControl)
  const [firstPoints] = useState(points)
  const writtenPoints = live ? firstPoints : points

  const html = usePage(
    useCallback(
      ({buildHtml}, app) =>
        buildHtml(app, {
          route: {points: writtenPoints, color, times, speeds},
          weight,
          live,
          enableReplay,
          markers,
          driveEvents,
          eventLabels: {
            harsh_brake: t('route_map.event_harsh_brake'),
            harsh_accel: t('route_map.event_harsh_accel'),
            sharp_corner: t('route_map.event_sharp_corner'),
          },
        }),
      [writtenPoints, color, weight, live, times, enableReplay, speeds, markers, driveEvents, t],
    ),
  )

  // An open page is given what a live trip has grown by, instead of loading anew every few seconds.
  const givePoints = () => {
    if (live) control.callAll('__setPoints', points)
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: only new points are news.
  useEffect(givePoints, [points])

  const hasReplay = enableReplay && isTimed({points, times, color})
  const [start = 0, end = 0] = hasReplay && times ? [times[0], times[times.length - 1]] : []
  const totalMs = end - start
  const ticks = driveEvents
    .map(({at, kind}) => ({at: (at - start) / totalMs, color: DRIVE_EVENT_COLORS[kind]}))
    .filter(({at}) => at >= 0 && at <= 1)

  return (
    <MapCard
      html={html}
      mapKey={live ? 'live' : points.length > 1 ? 'ready' : 'empty'}
      height={height}
      control={control}
      onLoad={givePoints}
      replayBar={hasReplay && <ReplayBar control={control} totalMs={totalMs} ticks={ticks} />}
    >
      {showStyleControl && <StyleButton />}
    </MapCard>
  )
}
