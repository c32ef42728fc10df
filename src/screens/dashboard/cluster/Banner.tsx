import {StyleSheet, View} from 'react-native'
import {GroundColor} from '@/components/ink'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'

type Props = {
  text: string
  color: string
  top?: number
  /** In place of the top: where it ends, however many lines it takes. */
  end?: number
}

const GROUND = '#0f172a'

/** A short notice over the cockpit that takes no touches. */
export const Banner = ({text, color, top = 0, end}: Props) => (
  <View style={[styles.place, {top, height: end}]}>
    <GroundColor value={GROUND}>
      <View aria-live="polite" style={[styles.box, {borderColor: color}]}>
        <Text kind="small" color="#FFFFFF" style={styles.text}>
          {text}
        </Text>
      </View>
    </GroundColor>
  </View>
)

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.l,
    right: space.l,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  box: {
    paddingHorizontal: space.l,
    paddingVertical: space.s,
    borderWidth: 1,
    borderRadius: radius.m,
    backgroundColor: tint(GROUND, 0xee / 0xff),
  },
  text: {fontWeight: '600', textAlign: 'center'},
})
