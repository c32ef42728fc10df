import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../Ground'
import {Icon} from '../Icon'
import {radius, space, tint, tintOn} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = {label: string; meaning: string; isChosen: boolean; onPress(): void}

/** One of a few choices that need a line of explanation; they stand in a `radiogroup`. */
export function RadioRow({label, meaning, isChosen, onPress}: Props) {
  const {surface, border, primary, primaryText, textSecondary} = useColors()
  return (
    <Touch role="radio" aria-checked={isChosen} onPress={onPress}>
      <Ground
        color={isChosen ? tintOn(surface, primary, 0.13) : surface}
        style={[styles.row, {borderColor: isChosen ? tint(primary, 0.4) : border}]}
      >
        <View
          style={[
            styles.mark,
            isChosen
              ? {borderColor: primary, backgroundColor: primary}
              : {borderColor: textSecondary},
          ]}
        >
          {isChosen && <Icon name="check" size={10} color={primaryText} />}
        </View>
        <View style={styles.words}>
          <Text kind="strong">{label}</Text>
          <Text kind="small" tone="quiet">
            {meaning}
          </Text>
        </View>
      </Ground>
    </Touch>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  mark: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.round,
  },
  words: {flex: 1},
})
