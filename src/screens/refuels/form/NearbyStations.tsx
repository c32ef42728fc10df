import {StyleSheet} from 'react-native'
import type {Station} from '@/api/refuels'
import {Ground} from '@/components/cards/Ground'
import {Icon} from '@/components/icons/Icon'
import {NameAndNote} from '@/components/labels/NameAndNote'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useColors} from '@/stores/theme'
import {stationDistance} from './stations'

type Props = {stations: readonly Station[]; onChoose(name: string): void}

export function NearbyStations({stations, onChoose}: Props) {
  const {surface, border} = useColors()
  return (
    <Ground color={surface} style={[styles.box, {borderColor: border}]}>
      {stations.map((station, place) => (
        <Row
          key={place}
          station={station}
          first={place === 0}
          onPress={() => onChoose(station.name ?? '')}
        />
      ))}
    </Ground>
  )
}

function Row({station, first, onPress}: {station: Station; first: boolean; onPress(): void}) {
  const {primary, border} = useColors()
  return (
    <Touch
      onPress={onPress}
      style={[
        styles.row,
        !first && {borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: border},
      ]}
    >
      <Icon name="gas-pump" size={15} color={primary} />
      <NameAndNote name={station.name ?? ''} note={station.addr} />
      <Text tone="quiet" style={styles.distance}>
        {stationDistance(station)}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  box: {marginTop: space.s, borderWidth: 1, borderRadius: radius.control, overflow: 'hidden'},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
  },
  distance: {fontVariant: ['tabular-nums']},
})
