import {StyleSheet, View} from 'react-native'
import {GroundColor} from '@/components/ink'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'

type Props = {text: string; top: number; color: string}

const GROUND = '#0f172a'

/** A short notice over the cockpit that takes no touches. */
export const Notice = ({text, top, color}: Props) => (
  <View style={[styles.place, {top}]}>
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
