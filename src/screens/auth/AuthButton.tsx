import {StyleSheet} from 'react-native'
import {Icon, type IconName} from '@/components/icons/Icon'
import {GroundColor} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {NEAR_BLACK} from './palette'

type Props = {
  label: string
  /** What it is painted in; the label on it is always dark. */
  color: string
  onPress(): void
  /** The mark of the service that it leads to. */
  brand?: {icon: IconName; color: string}
  /** A spinner stands in the mark's place, and nothing can be pressed. */
  busy?: boolean
}

/** The one thing to press on a sign-in screen, in colours that don't follow the theme. */
export const AuthButton = ({label, color, onPress, brand, busy}: Props) => (
  <Touch
    disabled={busy}
    aria-busy={busy}
    onPress={onPress}
    style={[styles.button, {backgroundColor: color}, busy && styles.busy]}
  >
    {busy ? (
      <Spinner color={brand?.color} />
    ) : (
      brand && <Icon name={brand.icon} size={20} color={brand.color} />
    )}
    <GroundColor value={color}>
      <Text kind="strong" color={NEAR_BLACK} style={styles.label}>
        {label}
      </Text>
    </GroundColor>
  </Touch>
)

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
    borderRadius: radius.m,
  },
  busy: {opacity: 0.5},
  label: {flexShrink: 1, textAlign: 'center'},
})
