import {useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'
import {Glow} from '@/screens/achievements/NightSky'
import {ACCENT, DUSK, NIGHT} from './palette'

/** The night behind the recap, with a light above its figures. */
export function NightSky() {
  const id = useId()
  return (
    <View aria-hidden style={styles.sky}>
      <Svg width="100%" height="100%">
        <LinearGradient id={id} x1={0} y1={0} x2={0.35} y2={1}>
          {[NIGHT, ...DUSK].map((color, place) => (
            <Stop key={color} offset={place / DUSK.length} stopColor={color} />
          ))}
        </LinearGradient>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
      <View style={styles.light}>
        <Glow color={ACCENT} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  sky: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  light: {
    position: 'absolute',
    top: -70,
    alignSelf: 'center',
    width: 320,
    height: 320,
    opacity: 0.3,
  },
})
