import {useId} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'
import {contrast} from '@/components/ink'
import {tintOn} from '@/components/look'

type Props = {
  uri: string | null | undefined
  opacity: number
  /** The photo fades into this colour towards its lower edge. */
  fadeTo?: string
}

/** The vehicle's photo, faint behind a card's content. */
export function Photo({uri, opacity, fadeTo}: Props) {
  if (!uri) return null
  return (
    <View style={styles.layer} aria-hidden>
      <Image source={{uri}} resizeMode="cover" style={[StyleSheet.absoluteFill, {opacity}]} />
      {fadeTo && <Fade color={fadeTo} />}
    </View>
  )
}

/**
 * What the letters over a photo have to stand out from: white or black, whichever comes nearer to
 * them. On every other photo they are read more easily.
 */
export function groundOver({uri, opacity}: Pick<Props, 'uri' | 'opacity'>, surface: string) {
  if (!uri) return surface
  const worst = contrast(surface, '#ffffff') > contrast(surface, '#000000') ? '#ffffff' : '#000000'
  return tintOn(surface, worst, opacity)
}

function Fade({color}: {color: string}) {
  const id = useId()
  return (
    <View style={styles.fade}>
      <Svg width="100%" height={FADE}>
        <LinearGradient id={id} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={color} stopOpacity={0} />
          <Stop offset={1} stopColor={color} stopOpacity={1} />
        </LinearGradient>
        <Rect width="100%" height={FADE} fill={`url(#${id})`} />
      </Svg>
    </View>
  )
}

const FADE = 56

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  fade: {position: 'absolute', left: 0, right: 0, bottom: 0},
})
