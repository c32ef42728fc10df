import {StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {IconButton} from './IconButton'
import {type} from './look'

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
      <IconButton
        icon="times"
        label={t('common.close')}
        color={colors.textSecondary}
        onPress={onClose}
        style={[styles.close, {backgroundColor: colors.surface, borderColor: colors.border}]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  title: {...type.title, flex: 1},
  close: {borderWidth: 1},
})
