import {useT} from '@/i18n'
import {ErrorView} from './ErrorView'
import {LoadingView} from './LoadingView'

type Props = {isError: boolean; refetch(): unknown}

/** Stands in place of what a query hasn't brought: it is on its way, or has failed. */
export function NotLoaded({isError, refetch}: Props) {
  const t = useT()
  return isError ? (
    <ErrorView message={t('common.error_load')} onRetry={refetch} />
  ) : (
    <LoadingView />
  )
}
