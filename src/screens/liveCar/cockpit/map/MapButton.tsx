import {StyleSheet, View} from 'react-native'
import {Glyph, type IconName} from '@/components/icons/Icon'
import {TOUCH} from '@/components/look'
import {Touch} from '@/components/Touch'

type Props = {
  icon: IconName
  label: string
  onPress(): void
  /** Where it lies on its map, from the bottom left corner. */
  bottom: number
  left: number
  btnBg: string
  btnBorder: string
  btnFg: string
}

const SIZE = 36
const AROUND = (TOUCH - SIZE) / 2

/** A round button over a map. */
export const MapButton = ({icon, label, onPress, bottom, left, btnBg, btnBorder, btnFg}: Props) => (
  <Touch
    label={label}
    onPress={onPress}
    hitSlop={AROUND}
    style={[styles.target, {bottom: bottom - AROUND, left: left - AROUND}]}
  >
    <View style={[styles.disc, {backgroundColor: btnBg, borderColor: btnBorder}]}>
      <Glyph name={icon} size={14} color={btnFg} />
    </View>
  </Touch>
)

const styles = StyleSheet.create({
  target: {position: 'absolute', alignItems: 'center'},
  disc: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: SIZE / 2,
    boxShadow: '0 2px 4px #00000040',
  },
})
