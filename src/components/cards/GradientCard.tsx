import {useId} from 'react'
import {StyleSheet, View, type ViewProps} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'
import {GroundColor} from '@/components/ink'
import {radius, tintOn} from '@/components/look'

/** For texts on bright shades, where white can't be read. */
export const DARK_INK = '#1c1917'

type Props = ViewProps & {
  /** From the top left to the bottom right. */
  shade: readonly [from: string, to: string]
}

/** A card whose colour tells its state. Its texts can be read on the middle of it. */
export function GradientCard({shade: [from, to], style, children, ...props}: Props) {
  const id = useId()
  return (
    <GroundColor value={tintOn(from, to, 0.5)}>
      <View style={[styles.card, {backgroundColor: to}, style]} {...props}>
        <View style={styles.shade} aria-hidden>
          <Svg width="100%" height="100%">
            <LinearGradient id={id} x1={0} y1={0} x2={1} y2={1}>
              <Stop offset={0} stopColor={from} />
              <Stop offset={1} stopColor={to} />
            </LinearGradient>
            <Rect width="100%" height="100%" fill={`url(#${id})`} />
          </Svg>
        </View>
        {children}
      </View>
    </GroundColor>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: radius.m, overflow: 'hidden'},
  shade: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
})
