import {useEffect, useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {GroundColor} from '@/components/ink'
import {useBriefly} from '@/components/useBriefly'
import type {TextKey} from '@/i18n'
import {
  applyChrome,
  useCockpitChromeStore,
  useCockpitPalette,
  useCockpitThemeStore,
} from '@/screens/liveCar/cockpit/palette'
import {
  CLOCK_HEIGHT,
  cockpitSizes,
  MAP_MIN_CONTAINER_WIDTH,
  useCockpitLayout,
} from '@/screens/liveCar/cockpit/sizes'
import {type DashboardStyle, pickDashboardStyle} from '@/screens/liveCar/cockpit/styles'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {Hud} from '../hud/Hud'
import {hudSizes} from '../hud/hudSizes'
import type {Opened} from '../tools/CockpitTools'
import {Overlays} from '../tools/Overlays'
import {useSky} from '../weather/useSky'
import {ControlDock, ControlStrip, useBottom} from './CockpitControls'
import {hasEverConnected, useCarMemory} from './carMemory'
import type {GaugeClusterProps} from './clusterProps'
import {Gauges} from './Gauges'
import {LocationChip} from './LocationChip'
import {useArea} from './useArea'

const TOAST_MS = 2500
const DOCK_BELOW = 560

/** The gauges as the driver wants them, with all that belongs around them. */
export function GaugeCluster({hasDemoWeather, ...props}: GaugeClusterProps) {
  const {vehicle, car, positions, map, choice, onBack, onConnect, onDisconnect} = props
  const [opened, open] = useState<Opened | null>(null)
  const [toast, showToast] = useBriefly<TextKey>()

  const memory = useCarMemory(vehicle.id, car.values)
  const wasConnected = useStore(memory, hasEverConnected)
  const hasPosition = useStore(positions, ({position}) => position !== null)
  const gpsOnly = !car.isConnected && (hasPosition || !wasConnected)

  const style = gpsOnly && choice.style.requiresObd2 ? pickDashboardStyle(null) : choice.style
  const palette = usePalette(style)

  // The controls depend on the whole cockpit, and the gauges on what those leave of it.
  const [whole, measureWhole] = useArea()
  const [room, measureRoom] = useArea()
  const isLandscape = !!whole && whole.width > whole.height
  const canCarryMap = !style.requiresObd2 && isLandscape && whole.width >= MAP_MIN_CONTAINER_WIDTH
  const wantsMap = canCarryMap && map.isOn
  const hasMap = wantsMap && !map.missing && hasPosition
  const all = useCockpitLayout(room, hasMap)
  const sizes = hudSizes(all, useSpeedLimitDisplayStore())
  const below = all.height - sizes.height + (all.isPortrait ? CLOCK_HEIGHT : 0)
  const layout = cockpitSizes({...all, height: Math.max(120, below)}, hasMap)
  const bottom = useBottom()

  const {weather, hasRain, toggleRainFx} = useSky(vehicle.id, positions, hasDemoWeather)
  const controls = {car, palette, onBack, onConnect, onDisconnect, onMore: () => open('tools')}
  const Controls = whole && whole.width < DOCK_BELOW ? ControlDock : ControlStrip
  return (
    <GroundColor value={palette.bg}>
      <View style={[styles.fill, hasMap && {paddingBottom: bottom}]} onLayout={measureWhole}>
        <View style={styles.fill} onLayout={measureRoom}>
          {room && (
            <Gauges
              {...props}
              {...controls}
              open={open}
              style={style}
              memory={memory}
              gpsOnly={gpsOnly}
              layout={layout}
              hudSizes={sizes}
              hasMap={hasMap}
              rain={hasRain && weather ? weather.rain : null}
            />
          )}
          <Hud
            vehicleId={vehicle.id}
            sizes={sizes}
            palette={palette}
            isOverMap={hasMap}
            weather={weather}
            hasRain={hasRain}
            toggleRainFx={toggleRainFx}
            onSign={() => open('sign')}
            onShowBar={props.onShowBar}
            toast={toast}
            missingMap={wantsMap ? map.missing : undefined}
          />
        </View>
        {!gpsOnly && !hasPosition && (!car.isConnected || wantsMap) && (
          <LocationChip color={palette.text} hindrance={props.hindrance} />
        )}
        {!hasMap && <Controls {...controls} />}
      </View>
      <Overlays
        {...props}
        opened={opened}
        open={open}
        palette={palette}
        gpsOnly={gpsOnly}
        canCarryMap={canCarryMap}
        hasMap={hasMap}
        tell={text => showToast(text, TOAST_MS)}
      />
    </GroundColor>
  )
}

/** The style's own colours, which the screen around the cockpit then takes too. */
function usePalette({chrome}: DashboardStyle) {
  const themed = useCockpitPalette()
  const mode = useCockpitThemeStore(state => state.mode)
  const palette = useMemo(() => applyChrome(themed, chrome?.[mode]), [themed, chrome, mode])
  const publish = useCockpitChromeStore(({set}) => set)
  useEffect(() => publish(palette), [publish, palette])
  useEffect(() => () => publish(null), [publish])
  return palette
}

const styles = StyleSheet.create({fill: {flex: 1}})
