import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {shadeOn} from '../ink'
import {radius, tintOn} from '../look'

type State = {focused?: boolean; error?: string | null}

/** The box of everything that holds a value, typed or picked: a frame to be filled in. */
export function useBox({focused, error}: State) {
  const {card: ground, textSecondary, ...colors} = useColors()
  const frame = tintOn(ground, textSecondary, 0.5)
  const borderColor = error ? colors.error : focused ? colors.primary : frame
  return {
    box: [styles.box, {backgroundColor: ground, borderColor}],
    ground,
    /** The placeholder's colour: pale, since it mustn't be taken for a value. */
    placeholder: shadeOn(ground, colors.border),
  }
}

const styles = StyleSheet.create({
  // With its border the box has 14 points beside its content, and 13 above and below.
  box: {
    minHeight: 50,
    borderWidth: 1,
    borderRadius: radius.control,
    paddingHorizontal: 13,
    paddingVertical: 12,
  },
})
