import {StyleSheet, Text, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Button} from './Button'
import {useInk} from './ink'
import {space, type} from './look'

type Props = {message?: string; onRetry?(): void}

/** Stands in place of what couldn't be loaded. */
export function ErrorView({message, onRetry}: Props) {
  const colors = useColors()
  const ink = useInk()
  const t = useT()
  return (
    <View style={[styles.fill, {backgroundColor: colors.background}]}>
      <Text role="alert" style={[styles.message, {color: ink.error}]}>
        {message ?? t('error.generic')}
      </Text>
      {onRetry && <Button label={t('common.retry')} onPress={onRetry} />}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.l,
    padding: space.xl,
  },
  message: {...type.body, maxWidth: 360, textAlign: 'center'},
})
