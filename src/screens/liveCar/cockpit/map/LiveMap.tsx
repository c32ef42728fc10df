import {memo, useCallback, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useStore} from 'zustand'
import {IconButton} from '@/components/buttons/IconButton'
import {tell} from '@/components/dialogs/dialogs'
import {useLiveMapStyle} from '@/components/map/liveMapStyle'
import type {LiveMapMode} from '@/components/map/palettes'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import {AMBER} from '@/screens/places/DarkDialog'
import {haversineKm, type Place} from '@/services/gps/geometry'
import {useReception} from '@/services/gps/reception'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import {EdgeFades} from './EdgeFades'
import {createFollowCamera, type FollowCamera} from './followCamera'
import {MapButton} from './MapButton'
import {MapControls} from './MapControls'
import {MovingMap} from './MovingMap'
import {CONTROLS} from './mapColors'
import type {StationsMode} from './mapSources'
import {noteGap, useMapTrouble} from './missingMap'
import {RoadPill} from './RoadPill'
import {RoutePill} from './RoutePill'
import {type RouteGuide, useRouteGuide} from './routeGuide'
import {StationCard} from './StationCard'
import {VehicleArrow} from './VehicleArrow'

type MapStation = Place & {name: string}

/** What the map's buttons open. */
export type MapDialog = 'places' | 'reports'

type Props<Station> = {
  position: LivePosition | null | undefined
  /** What the map fades into at its edges. */
  edgeColor?: string
  mode?: LiveMapMode
  /** How far its controls stand from both sides, where gauges may lie on it. */
  sideInset?: number
  stations?: readonly Station[]
  stationsMode?: StationsMode
  onPressStation?(station: Station): void
  quickRefuelLabel?: string
  /** How far below the notch the remaining way stands. */
  navTopOffset?: number
  /** Given by a host whose map may go and come back while it leads somewhere. */
  guide?: RouteGuide
  /** The host shows the dialogs, as they outlive a map that goes with the network. */
  open?(dialog: MapDialog): void
}

const NO_STATIONS: readonly never[] = []

/** The cockpit's map: it follows the vehicle, shows stations and leads to places. Fills its parent. */
export function LiveMap<Station extends MapStation>({
  position,
  edgeColor,
  mode = 'dark',
  sideInset = 12,
  stations = NO_STATIONS,
  stationsMode = 'fuel',
  onPressStation,
  quickRefuelLabel,
  navTopOffset = 54,
  guide: kept,
  open,
}: Props<Station>) {
  const style = useLiveMapStyle(mode)
  const [camera] = useState(createFollowCamera)
  const own = useRouteGuide()
  const guide = kept ?? own
  const [station, setStation] = useStateFor<Station | undefined>(stationsMode, () => undefined)
  const [isImpossible, setImpossible] = useState(false)
  const hasArrow = useStore(camera.state, state => state.isFollowing && state.isArrowReady)
  const isNorthUp = useStore(camera.state, state => state.mode.isNorthUp)
  const {outline} = CONTROLS[mode]
  const here = position ?? undefined
  const isOutdated = useReception(({isLost}) => isLost)

  useEffect(() => camera.start(), [camera])
  useEffect(() => {
    // Only the address of the style, since its server hasn't answered.
    if (typeof style === 'string') noteGap()
  }, [style])
  useEffect(() => {
    camera.follow(here)
    guide.follow(here)
  }, [camera, guide, here])

  const openStation = useCallback(
    (tapped: Station) => {
      setStation(tapped)
      guide.clearRoute()
    },
    [guide, setStation],
  )
  const onTap = useCallback(() => {
    camera.bump()
    setStation(undefined)
  }, [camera, setStation])
  const fail = useCallback(() => {
    setImpossible(true)
    useMapTrouble.setState({isImpossible: true})
  }, [])
  const closeStationCard = () => setStation(undefined)

  if (isImpossible) return null
  return (
    <View
      style={StyleSheet.absoluteFill}
      onLayout={({nativeEvent: {layout}}) => camera.resize(layout)}
    >
      {style && (
        <MovingMap
          style={style}
          camera={camera}
          guide={guide}
          vehicle={hasArrow ? undefined : here}
          isOutdated={isOutdated}
          outline={outline}
          stations={stations}
          stationsMode={stationsMode}
          onStation={openStation}
          onTap={onTap}
          onFail={fail}
        />
      )}
      <Frame
        camera={camera}
        guide={guide}
        mode={mode}
        edgeColor={edgeColor}
        sideInset={sideInset}
        navTopOffset={navTopOffset}
        open={open}
      />
      <VehicleArrow
        camera={camera}
        turn={isNorthUp && here ? here.heading : 0}
        outline={outline}
        isOutdated={isOutdated}
      />
      <View style={between(sideInset)}>
        <RoadPill camera={camera} mode={mode} position={here} isOutdated={isOutdated} />
      </View>
      {station && (
        <StationCard
          name={station.name}
          // The one that it came with was measured where the vehicle was then.
          metres={here && !isOutdated ? 1000 * haversineKm(here, station) : undefined}
          kind={stationsMode}
          mode={mode}
          refuelLabel={quickRefuelLabel}
          closeStationCard={closeStationCard}
          onDirections={() => {
            closeStationCard()
            guide.startRouteToStation(station)
          }}
          onRefuel={
            onPressStation &&
            (() => {
              closeStationCard()
              onPressStation(station)
            })
          }
        />
      )}
    </View>
  )
}

type FrameProps = {
  camera: FollowCamera
  guide: RouteGuide
  mode: LiveMapMode
  edgeColor?: string
  sideInset: number
  navTopOffset: number
  open?(dialog: MapDialog): void
}

/** What stands around the map and stays as it is while the vehicle drives. */
const Frame = memo(function Frame({camera, guide, mode, open, ...props}: FrameProps) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  return (
    <>
      {props.edgeColor && <EdgeFades color={props.edgeColor} />}
      <MapControls camera={camera} mode={mode} left={props.sideInset} />
      <View style={[styles.buttons, {right: props.sideInset}]}>
        <MapButton
          {...buttonLook(mode)}
          bottom={bottom + 50}
          icon="location-arrow"
          label={t('go_to_place.button_label')}
          onPress={() => open?.('places')}
        />
        <MapButton
          {...buttonLook(mode)}
          btnFg={AMBER}
          bottom={bottom + 6}
          icon="exclamation-triangle"
          label={t('report_issue.button_label')}
          onPress={() => open?.('reports')}
        />
      </View>
      <IconButton
        icon="info-circle"
        label={t('obd.map_credit_title')}
        color={CONTROLS[mode].ink}
        onPress={() => tell('obd.map_credit_title', 'obd.map_credit_body')}
        style={[styles.credits, {bottom: bottom + 6}]}
      />
      <View style={between(props.sideInset)}>
        <RoutePill guide={guide} mode={mode} top={props.navTopOffset} />
      </View>
    </>
  )
})

const buttonLook = (mode: LiveMapMode) => {
  const {fill, border, ink} = CONTROLS[mode]
  return {btnBg: fill, btnBorder: border, btnFg: ink, left: BUTTONS / 2 - 18}
}

const BUTTONS = 52

/** What a driver reads stands between the columns of buttons. */
const between = (sideInset: number) => [
  styles.between,
  {left: sideInset + BUTTONS, right: sideInset + BUTTONS},
]

const styles = StyleSheet.create({
  // Browsers know 'box-none' only from here.
  between: {position: 'absolute', top: 0, bottom: 0, pointerEvents: 'box-none'},
  buttons: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: BUTTONS,
    pointerEvents: 'box-none',
  },
  credits: {position: 'absolute', right: 4, opacity: 0.7},
})
