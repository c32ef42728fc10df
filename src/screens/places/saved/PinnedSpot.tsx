import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {AMBER} from '../DarkDialog'
import {MapPinPicker} from './MapPinPicker'
import type {usePin} from './usePin'

type Props = Pick<ReturnType<typeof usePin>, 'pin' | 'address' | 'isPending' | 'move'>

/** Where a place is: on a map, where one can be drawn, and by its address. */
export function PinnedSpot({pin, address, isPending, move}: Props) {
  const t = useT()
  const [hasMap, setHasMap] = useState(true)
  if (!pin) {
    return (
      <View style={styles.locating}>
        <Spinner aria-hidden />
        <Text tone="quiet">{t('saved_places.locating')}</Text>
      </View>
    )
  }
  return (
    <>
      {hasMap && (
        <MapPinPicker
          key={pin.turn}
          lat={pin.lat}
          lng={pin.lng}
          height={MAP_HEIGHT}
          onChange={move}
          onFail={() => setHasMap(false)}
        />
      )}
      <View style={styles.address}>
        <LineIcon name="map-marker-alt" size={14} color={AMBER} />
        {isPending ? (
          <Spinner />
        ) : (
          <Text tone={address ? 'plain' : 'quiet'} numberOfLines={2} style={styles.words}>
            {address || (hasMap && t('saved_places.map_hint'))}
          </Text>
        )}
      </View>
    </>
  )
}

const MAP_HEIGHT = 200

const styles = StyleSheet.create({
  locating: {height: MAP_HEIGHT, alignItems: 'center', justifyContent: 'center', gap: space.m},
  // Two lines are kept, so that nothing moves under the thumb while the map is dragged.
  address: {flexDirection: 'row', gap: space.s, minHeight: 44},
  words: {flex: 1},
})
