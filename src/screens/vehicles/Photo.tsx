import {useId} from 'react'
import {Image, StyleSheet, View, type ViewProps} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'
import {useGround} from '@/components/ink'
import {radius} from '@/components/look'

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

/** Words over a photo stand on the card's own colour, whatever is on the photo. */
export function Caption({style, ...props}: ViewProps) {
  const ground = useGround()
  const edge = `0 0 ${SOFT}px ${SOFT}px ${ground}`
  return (
    <View style={[styles.caption, {backgroundColor: ground, boxShadow: edge}, style]} {...props} />
  )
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
const SOFT = 4

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  caption: {alignSelf: 'flex-start', maxWidth: '100%', borderRadius: radius.s},
  fade: {position: 'absolute', left: 0, right: 0, bottom: 0},
})
