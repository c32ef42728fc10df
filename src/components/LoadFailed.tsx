import {useT} from '@/i18n'
import {Button} from './Button'
import {EmptyView} from './EmptyView'

/** Stands where rows would, so that a failure never looks like an empty log. */
export function LoadFailed({onRetry}: {onRetry(): void}) {
  const t = useT()
  return (
    <EmptyView icon="exclamation-circle" title={t('common.error_load')}>
      <Button small kind="secondary" label={t('common.retry')} onPress={onRetry} />
    </EmptyView>
  )
}
