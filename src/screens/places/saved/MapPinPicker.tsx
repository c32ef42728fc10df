import {StyleSheet, View} from 'react-native'
import {Glyph} from '@/components/icons/Icon'
import {radius} from '@/components/look'
import {useLiveMapStyle} from '@/components/map/liveMapStyle'
import {VectorMap} from '@/platform/vectorMap/VectorMap'
import {useThemeStore} from '@/stores/theme'
import {AMBER} from '../DarkDialog'

type Props = {
  /** Where the map opens; for another point it is made anew. */
  lat: number
  lng: number
  /** The point under the pin, after each move of the user's. */
  onChange(lat: number, lng: number): void
  onFail(): void
  height?: number
}

/** A small map that is moved under a fixed pin. */
export function MapPinPicker({lat, lng, onChange, onFail, height = 180}: Props) {
  const style = useLiveMapStyle(useThemeStore(({mode}) => mode))
  return (
    <View style={[styles.box, {height}]}>
      {style && (
        <VectorMap
          style={style}
          initial={{center: [lng, lat], zoom: 16}}
          gestures="flat"
          onCamera={({phase, byUser, center}) =>
            phase === 'done' && byUser && onChange(center[1], center[0])
          }
          onFail={onFail}
        />
      )}
      <View style={styles.pin}>
        <Glyph name="map-marker-alt" size={PIN} color={AMBER} />
      </View>
    </View>
  )
}

const PIN = 30

const styles = StyleSheet.create({
  // Lower on a phone that lies on its side.
  box: {
    flexShrink: 1,
    minHeight: 100,
    borderRadius: radius.m,
    overflow: 'hidden',
    backgroundColor: '#2C2C2E',
  },
  pin: {
    position: 'absolute',
    alignSelf: 'center',
    // Its point marks the middle of the map.
    bottom: '50%',
    pointerEvents: 'none',
    filter: 'drop-shadow(0 2px 2px #00000066)',
  },
})
