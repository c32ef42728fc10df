import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {Button} from '../buttons/Button'
import {space} from '../look'
import {Text} from '../Text'

type Props = {
  message?: string
  onRetry?(): void
  /** What else the user can do about it. */
  children?: ReactNode
}

/**
 * Stands in place of what couldn't be loaded, be it a whole screen, the rows of a list or a part of a
 * form, so that a failure never looks as if there were nothing.
 */
export function ErrorView({message, onRetry, children}: Props) {
  const t = useT()
  return (
    <View style={styles.fill}>
      <Text role="alert" tone="error" style={styles.message}>
        {message ?? t('error.generic')}
      </Text>
      <View style={styles.ways}>
        {onRetry && <Button label={t('common.retry')} onPress={onRetry} />}
        {children}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.l,
    padding: space.xl,
  },
  message: {maxWidth: 360, textAlign: 'center'},
  ways: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.m},
})
