import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {radius} from '../look'

type State = {focused?: boolean; error?: string | null}

/** The box of everything that holds a value, typed or picked. */
export function useBox({focused, error}: State) {
  const colors = useColors()
  const borderColor = error ? colors.error : focused ? colors.primary : colors.border
  return [styles.box, {backgroundColor: colors.surface, borderColor}]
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
