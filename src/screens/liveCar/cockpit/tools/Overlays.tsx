import {useFocusEffect} from '@react-navigation/native'
import {type ComponentProps, type ReactNode, useCallback, useMemo} from 'react'
import {useStore} from 'zustand'
import type {TextKey} from '@/i18n'
import type {CockpitPalette} from '@/screens/liveCar/cockpit/palette'
import {DashboardStylePicker} from '@/screens/liveCar/cockpit/stylePicker/DashboardStylePicker'
import {ReportIssue} from '@/screens/places/reports/ReportIssue'
import {GoToPlace} from '@/screens/places/saved/GoToPlace'
import {useReception} from '@/services/gps/reception'
import {getCustomPidsForVehicle} from '@/services/obd/customPids/remoteCatalogue'
import {elm327} from '@/services/obd/elm327'
import {lendColors, OwnColors, useColors} from '@/stores/theme'
import type {GaugeClusterProps} from '../cluster/clusterProps'
import {SignSettings} from '../speedSign/SignSettings'
import {CockpitTools, type Opened} from './CockpitTools'
import {CustomPidSheet} from './CustomPidSheet'

type Props = Pick<GaugeClusterProps, 'vehicle' | 'car' | 'positions' | 'map' | 'choice'> & {
  opened: Opened | null
  open(opened: Opened | null): void
  palette: CockpitPalette
  gpsOnly: boolean
  canCarryMap: boolean
  hasMap: boolean
  tell(text: TextKey): void
}

/** What the driver opens over the gauges, one at a time. */
export function Overlays({opened, open, palette, choice, gpsOnly, positions, ...cockpit}: Props) {
  const {vehicle, car, map} = cockpit
  const close = () => open(null)
  const customPids = opened && car.isConnected ? customPidsOfCar() : []
  return (
    <>
      <CockpitColors palette={palette}>
        {opened === 'tools' && (
          <CockpitTools {...cockpit} hasCustomPids={customPids.length > 0} open={open} />
        )}
        {opened === 'sign' && <SignSettings onClose={close} />}
        <CustomPidSheet visible={opened === 'customPids'} defs={customPids} onClose={close} />
      </CockpitColors>
      <GoToPlace isOpen={opened === 'places'} onClose={close} onSelect={map.guide.goTo} />
      <ReportFrom positions={positions} isOpen={opened === 'reports'} onClose={close} />
      <DashboardStylePicker
        visible={opened === 'styles' || choice.isAsking}
        selectedId={choice.style.id}
        vehicleName={vehicle.name}
        gpsOnly={gpsOnly}
        onSelect={choice.choose}
        onClose={() => {
          choice.stopAsking()
          close()
        }}
      />
    </>
  )
}

type ReportProps = Pick<ComponentProps<typeof ReportIssue>, 'isOpen' | 'onClose'> &
  Pick<Props, 'positions'>

/** It alone is drawn anew at each position. */
function ReportFrom({positions, ...report}: ReportProps) {
  const position = useStore(positions, state => state.position)
  const isLost = useReception(reception => reception.isLost)
  return <ReportIssue {...report} position={isLost ? null : position} />
}

function customPidsOfCar() {
  const {make, model} = elm327.getActiveVehicleMakeModel()
  return make && model ? getCustomPidsForVehicle(make, model) : []
}

type ColorsProps = {palette: CockpitPalette; children: ReactNode}

/** What opens over the cockpit has its colours, whatever the rest of the app has. */
function CockpitColors({palette, children}: ColorsProps) {
  const themed = useColors()
  const colors = useMemo(
    () => ({
      ...themed,
      primary: palette.accent,
      background: palette.bg,
      surface: palette.surface,
      card: palette.surface2,
      text: palette.text,
      textSecondary: palette.textDim,
      error: palette.crit,
      border: palette.border,
    }),
    [themed, palette],
  )
  useFocusEffect(useCallback(() => lendColors(colors), [colors]))
  return <OwnColors value={colors}>{children}</OwnColors>
}
