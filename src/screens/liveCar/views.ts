import type {StoreApi} from 'zustand'
import type {FuelTypeMeta} from '@/api/vehicleFacts'
import type {TextKey} from '@/i18n'
import type {RouteGuide} from '@/screens/liveCar/cockpit/map/routeGuide'
import type {CockpitPalette} from '@/screens/liveCar/cockpit/palette'
import type {LivePosition} from '@/services/gps/useLiveLocation'
import type {LiveCar} from './car/liveCar'
import type {PlacedStation} from './cockpit/map/stationFeed'
import type {StyleChoice} from './cockpit/stylePicker/useStyleChoice'

/*
 * What the views of the live screen are given. The screen holds the phone on its side, and shows none of
 * them while it is a small picture over other apps: a view only measures the room that it has.
 */

export type ShownVehicle = {
  /** 0: none of the account's. */
  id: number
  name: string
  fuelKey: FuelTypeMeta['key']
  /** Litres on 100 km by its maker. */
  officialL100: number | null
}

export type Whereabouts = {
  position: LivePosition | null
  /** As in a tunnel: the vehicle may be faster or slower by now. */
  isOld?: boolean
}
type PositionStore = StoreApi<Whereabouts>
/** Where the vehicle is, anew each second: select from it. */
export type Positions = Pick<PositionStore, 'getState' | 'getInitialState' | 'subscribe'>

export type MapFeed = {
  isOn: boolean
  toggle(): void
  /** False once the network has been away for a while. */
  isAvailable: boolean
  hasStations: boolean
  toggleStations(): void
  /** The same list until others come. */
  stations: readonly PlacedStation[]
  guide: RouteGuide
}

/** What keeps the app from knowing where the phone is, and the way to mend that. */
export type Hindrance = {text: TextKey; mend(): void}

export type GaugeClusterProps = {
  vehicle: ShownVehicle
  car: LiveCar
  positions: Positions
  map: MapFeed
  choice: StyleChoice
  hindrance?: Hindrance
  /** The weather of the demo drive in place of the real one. */
  hasDemoWeather: boolean
  /** To the list view. */
  onBack(): void
  onDisconnect(): void
}

export type LiveTab = 'gauges' | 'charts' | 'sensors' | 'dtc'

/** The car is linked; the car is linked and the phone's own position shown; the link is lost. */
export type DemoStage = 0 | 1 | 2

export type LiveTabBarProps = {
  tab: LiveTab
  onChange(tab: LiveTab): void
  /** Without it, no arrow. */
  onBack?(): void
  paddingTop: number
  /** The car has confirmed trouble codes. */
  hasCodes: boolean
  /** Without it, no badge. */
  demo?: {stage: DemoStage; onPress(): void}
  /** The app's own without it. */
  palette?: Pick<CockpitPalette, 'bg' | 'border' | 'text' | 'textDim' | 'accent'>
  /** Without it, no chevron. */
  onHide?(): void
  /** False while positions alone are shown. */
  hasTabs: boolean
}

export type LiveChartsTabProps = {car: LiveCar}

export type OBDTechnicalContentProps = {vehicleId: number; car: LiveCar}
