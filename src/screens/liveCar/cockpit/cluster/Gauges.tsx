import {useNavigation} from '@react-navigation/native'
import {ScrollView, StyleSheet, View, type ViewStyle} from 'react-native'
import {useStore} from 'zustand'
import {type CockpitPalette, useCockpitThemeStore} from '@/screens/liveCar/cockpit/palette'
import type {CockpitSizes} from '@/screens/liveCar/cockpit/sizes'
import type {DashboardStyle} from '@/screens/liveCar/cockpit/styles'
import {RainLayer} from '@/screens/liveCar/cockpit/weather/RainLayer'
import type {Rain} from '@/screens/liveCar/cockpit/weather/weather'
import {useReception} from '@/services/gps/reception'
import type {HudSizes} from '../hud/hudSizes'
import type {MapDialog} from '../map/LiveMap'
import {ClusterMap} from './ClusterMap'
import {ControlsUnderMap} from './CockpitControls'
import {type CarMemory, hasEverConnected} from './carMemory'
import type {GaugeClusterProps} from './clusterProps'
import {LocationChip} from './LocationChip'
import {ObdStatusChip} from './ObdStatusChip'
import {useMetrics} from './useMetrics'

type Props = Omit<GaugeClusterProps, 'hasDemoWeather'> & {
  style: DashboardStyle
  palette: CockpitPalette
  memory: CarMemory
  /** No car is linked: the phone's positions do what they can. */
  gpsOnly: boolean
  layout: CockpitSizes
  hudSizes: HudSizes
  hasMap: boolean
  /** To be drawn over the map. */
  rain: Rain | null
  onMore(): void
  open(dialog: MapDialog): void
}

/** The chosen style, with the map where it has room for one. */
export function Gauges(props: Props) {
  const {style, palette, car, positions, gpsOnly, layout, hasMap, rain} = props
  const top = props.hudSizes.height
  const {Layout} = style
  const isLight = useCockpitThemeStore(({mode}) => mode === 'light')
  const hasPosition = useStore(positions, ({position}) => position !== null)
  const metrics = useMetrics({...props, isByPosition: gpsOnly && hasPosition})
  // Only the compass needs the heading, which takes the place of the revs.
  const heading = useStore(positions, ({position}) =>
    gpsOnly && position ? position.heading : null,
  )
  const isLost = useReception(reception => reception.isLost)
  const isPast = useStore(car.values, ({smoothed}) => smoothed !== null) && !car.isConnected
  return (
    <ScrollView
      scrollEnabled={!hasMap}
      contentContainerStyle={[
        styles.content,
        {paddingTop: hasMap ? 0 : top},
        isPast && !gpsOnly && styles.past,
      ]}
    >
      <Layout
        metrics={metrics}
        gpsOnly={gpsOnly}
        heading={isLost ? null : heading}
        statusSlot={gpsOnly && <Status {...props} color={palette.text} />}
        size={layout.gaugeSize}
        heroSize={layout.heroGaugeSize}
        ringSize={layout.ringSize}
        isPortrait={layout.isPortrait}
        top={top}
        mapMode={hasMap}
        mapSlot={
          hasMap
            ? (edgeColor, sideInset) => (
                <ClusterMap {...props} edgeColor={edgeColor} sideInset={sideInset} />
              )
            : undefined
        }
        mapOverlay={hasMap && rain && <RainLayer {...rain} light={isLight} />}
        trailingSlot={hasMap && <ControlsUnderMap {...props} />}
      />
    </ScrollView>
  )
}

type StatusProps = Pick<Props, 'vehicle' | 'car' | 'memory' | 'hindrance'> & {color: string}

/** Without a car: the ways to link one, and to let the phone's positions stand in for it. */
function Status({vehicle: {id, name}, car, memory, color, hindrance}: StatusProps) {
  const navigation = useNavigation()
  const everConnected = useStore(memory, hasEverConnected)
  return (
    <View style={styles.status}>
      <LocationChip color={color} hindrance={hindrance} />
      <ObdStatusChip
        reconnecting={car.connectionState === 'reconnecting'}
        everConnected={everConnected}
        color={color}
        onPress={() =>
          navigation.navigate('OBDSetup', {
            vehicleId: id,
            vehicleName: name,
            highlightBuyCta: !everConnected,
          })
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // Browsers would let a turning needle widen the page, and then scroll it aside.
  content: {flexGrow: 1, ...({contain: 'paint'} as ViewStyle)},
  past: {opacity: 0.5},
  status: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 8},
})
