import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {useStore} from 'zustand'
import {Ground} from '@/components/cards/Ground'
import {radius} from '@/components/look'
import {metricOf, OBD_METRICS} from '@/screens/liveCar/car/metrics'
import {LiveMap} from '@/screens/liveCar/cockpit/map/LiveMap'
import {useCockpitPalette, useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import {type Area, cockpitSizes} from '@/screens/liveCar/cockpit/sizes'
import type {DashboardStyle} from '@/screens/liveCar/cockpit/styles'
import type {DemoSource} from '@/screens/liveCar/demo/useDemoDrive'

/** As large as a phone's screen, or a part of it. */
export function Stage({width, height, children}: Area & {children: ReactNode}) {
  const {bg, border} = useCockpitPalette()
  return (
    <Ground color={bg} style={[styles.stage, {width, height, borderColor: border}]}>
      {children}
    </Ground>
  )
}

type Props = Area & {style: DashboardStyle; drive: DemoSource}

export function Cockpit({style: {Layout, requiresObd2}, drive, ...area}: Props) {
  const {gaugeSize, heroGaugeSize, ringSize, isPortrait} = cockpitSizes(area)
  const {smoothed} = drive.getState()
  // What this car doesn't tell is left out, as on the road.
  const told = OBD_METRICS.filter(({key}) => smoothed?.[key] != null)
  return (
    <Stage {...area}>
      <Layout
        metrics={told.map(def => metricOf(drive, def))}
        size={gaugeSize}
        heroSize={heroGaugeSize}
        ringSize={ringSize}
        isPortrait={isPortrait}
        mapMode={!requiresObd2}
        mapSlot={(edgeColor, sideInset) => (
          <DrivenMap drive={drive} edgeColor={edgeColor} sideInset={sideInset} />
        )}
      />
    </Stage>
  )
}

type MapProps = {drive: DemoSource; edgeColor: string; sideInset: number}

function DrivenMap({drive, ...edges}: MapProps) {
  const position = useStore(drive, state => state.position)
  const mode = useCockpitThemeStore(state => state.mode)
  return <LiveMap position={position} mode={mode} {...edges} />
}

const styles = StyleSheet.create({
  stage: {overflow: 'hidden', borderWidth: 1, borderRadius: radius.l},
})
