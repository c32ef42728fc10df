import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {CloseButton} from '@/components/buttons/CloseButton'
import {IconButton} from '@/components/buttons/IconButton'
import {Icon} from '@/components/icons/Icon'
import {GroundColor} from '@/components/ink'
import type {LiveMapMode} from '@/components/map/palettes'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {formatStationDist} from '@/region/stationDistance'
import {CONTROLS, ROUTE} from './mapColors'
import type {StationsMode} from './mapSources'
import {Pill} from './Pill'

type Props = {
  name: string
  /** From the vehicle, while that is known. */
  metres: number | undefined
  kind: StationsMode
  mode: LiveMapMode
  onDirections(): void
  onRefuel?(): void
  refuelLabel?: string
  closeStationCard(): void
}

const KINDS = {
  fuel: {icon: 'gas-pump', color: '#E8650A'},
  charging: {icon: 'charging-station', color: '#10b981'},
} as const

/** A station that was tapped on the map. */
export function StationCard({name, metres, kind, mode, onRefuel, refuelLabel, ...props}: Props) {
  const t = useT()
  const insets = useSafeAreaInsets()
  const {icon, color} = KINDS[kind]
  const {ink, ground} = CONTROLS[mode]
  const distance = formatStationDist(metres)
  return (
    <View style={[styles.place, {bottom: insets.bottom + 64}]}>
      <Pill mode={mode} style={[styles.card, {backgroundColor: ground}]}>
        <View style={[styles.disc, {backgroundColor: color}]}>
          <Icon name={icon} size={14} color="#FFFFFF" />
        </View>
        <Text bold kind="small" color={ink} numberOfLines={1} style={styles.name}>
          {name}
          {distance && <Span style={styles.distance}>{`  ·  ${distance}`}</Span>}
        </Text>
        <IconButton
          icon="directions"
          label={t('nearby_stations.directions')}
          color="#FFFFFF"
          onPress={props.onDirections}
          style={styles.directions}
        />
        {onRefuel && (
          <GroundColor value={KINDS.fuel.color}>
            <Touch onPress={onRefuel} style={styles.refuel}>
              <Text bold kind="small" color="#FFFFFF">
                {refuelLabel ?? t('nearby_stations.quick_refuel')}
              </Text>
            </Touch>
          </GroundColor>
        )}
        <CloseButton of={name} color={ink} onPress={props.closeStationCard} />
      </Pill>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none'},
  card: {
    maxWidth: '92%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 10,
    paddingVertical: 4,
  },
  disc: {width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center'},
  name: {flexShrink: 1},
  distance: {fontWeight: '400'},
  directions: {backgroundColor: ROUTE},
  refuel: {
    paddingHorizontal: 14,
    borderRadius: 22,
    alignItems: 'center',
    backgroundColor: KINDS.fuel.color,
  },
})
