import {StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useColors} from '@/stores/theme'
import {Icon} from '../icons/Icon'
import {radius, space} from '../look'
import {Touch} from '../Touch'

const SIZE = 56

/** What a list keeps free below its last row, so that the button never covers it. */
export const useAddButtonRoom = () => ({
  paddingBottom: SIZE + 2 * space.l + useSafeAreaInsets().bottom,
})

type Props = {
  label: string
  onPress(): void
  /** For a list above the tab bar, whose own solid plus is near. */
  quiet?: boolean
}

/** Floats over the lower right corner of a list. */
export function AddButton({label, onPress, quiet}: Props) {
  const {primary, primaryText, surface} = useColors()
  const {bottom} = useSafeAreaInsets()
  return (
    <Touch
      label={label}
      onPress={onPress}
      style={[
        styles.button,
        {backgroundColor: quiet ? surface : primary, borderColor: primary, marginBottom: bottom},
      ]}
    >
      <Icon name="plus" size={22} color={quiet ? primary : primaryText} />
    </Touch>
  )
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: space.l,
    bottom: space.l,
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    borderWidth: 1.5,
    borderRadius: radius.round,
    boxShadow: '0 4px 12px #00000040',
  },
})
