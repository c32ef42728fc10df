import {type QueryFilters, useIsFetching} from '@tanstack/react-query'
import type {RefreshControlProps} from 'react-native'
import {queryClient} from '@/api/cache/queryClient'
import {MINUTE_MS} from '@/data/durations'
import {useT} from '@/i18n'
import {msSince} from '@/platform/clock'
import {PullToRefresh} from '@/platform/refresh'
import {useColors} from '@/stores/theme'

type Props = Omit<RefreshControlProps, 'onRefresh'> & {onRefresh(): void}

/** The `refreshControl` of every list. It also turns while something on screen is no longer true. */
export function Refresh({refreshing, ...props}: Props) {
  const t = useT()
  const {primary, surface} = useColors()
  const isOutdated = useIsFetching(outdated, queryClient) > 0
  return (
    <PullToRefresh
      label={t('common.loading')}
      colors={[primary]}
      progressBackgroundColor={surface}
      refreshing={refreshing || isOutdated}
      {...props}
    />
  )
}

const LONG_AGO_MS = 5 * MINUTE_MS

/** Something has been changed since the answer came, or may well have. */
const outdated: QueryFilters = {
  type: 'active',
  predicate: ({state}) =>
    state.data !== undefined && (state.isInvalidated || msSince(state.dataUpdatedAt) > LONG_AGO_MS),
}
