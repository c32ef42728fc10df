import {Pressable, StyleSheet, Text, View} from 'react-native'
import type {Station} from '@/api/refuels'
import {Icon} from '@/components/Icon'
import {radius, space, TOUCH, type} from '@/components/look'
import {useColors} from '@/stores/theme'
import {stationDistance} from './stations'

type Props = {stations: readonly Station[]; onChoose(name: string): void}

export function NearbyStations({stations, onChoose}: Props) {
  const {surface, border} = useColors()
  return (
    <View style={[styles.box, {backgroundColor: surface, borderColor: border}]}>
      {stations.map((station, place) => (
        <Row
          key={place}
          station={station}
          first={place === 0}
          onPress={() => onChoose(station.name ?? '')}
        />
      ))}
    </View>
  )
}

function Row({station, first, onPress}: {station: Station; first: boolean; onPress(): void}) {
  const {primary, text, textSecondary, border} = useColors()
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [
        styles.row,
        !first && {borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: border},
        pressed && styles.pressed,
      ]}
    >
      <Icon name="gas-pump" size={15} color={primary} />
      <View style={styles.words}>
        <Text style={[type.strong, {color: text}]}>{station.name}</Text>
        {!!station.addr && <Text style={[type.small, {color: textSecondary}]}>{station.addr}</Text>}
      </View>
      <Text style={[styles.distance, {color: textSecondary}]}>{stationDistance(station)}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  box: {marginTop: space.s, borderWidth: 1, borderRadius: radius.control, overflow: 'hidden'},
  row: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
  },
  words: {flex: 1},
  distance: {...type.small, fontVariant: ['tabular-nums']},
  pressed: {opacity: 0.6},
})
