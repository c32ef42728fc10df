import {Pressable, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Icon} from './Icon'
import {radius, TOUCH, type} from './look'

/** The top of a screen without a header of its own. */
export function ClosableTitle({title, onClose}: {title: string; onClose(): void}) {
  const t = useT()
  const colors = useColors()
  const {top} = useSafeAreaInsets()
  return (
    <View style={[styles.row, {marginTop: top}]}>
      <Text role="heading" style={[styles.title, {color: colors.text}]}>
        {title}
      </Text>
      <Pressable
        role="button"
        aria-label={t('common.close')}
        onPress={onClose}
        style={({pressed}) => [
          styles.close,
          {backgroundColor: colors.surface, borderColor: colors.border},
          pressed && styles.pressed,
        ]}
      >
        <Icon name="times" size={16} color={colors.textSecondary} />
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  title: {...type.title, flex: 1},
  close: {
    width: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.round,
  },
  pressed: {opacity: 0.7},
})
