import {type QueryFilters, useIsFetching} from '@tanstack/react-query'
import {type RefreshControlProps, StyleSheet, View} from 'react-native'
import {queryClient} from '@/api/cache/queryClient'
import {MINUTE_MS} from '@/data/durations'
import {useT} from '@/i18n'
import {PullToRefresh} from '@/platform/refresh'
import {useColors} from '@/stores/theme'
import {LineIcon} from '../icons/LineIcon'
import {useTone} from '../ink'
import {space} from '../look'
import {Spinner} from '../states/Spinner'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = Omit<RefreshControlProps, 'onRefresh'> & {onRefresh(): void}

/**
 * The `refreshControl` of every list: pulled on a phone, a button in a browser. It also turns while something on
 * screen is no longer true.
 */
export function Refresh({refreshing, ...rest}: Props) {
  const {primary, surface} = useColors()
  const isOutdated = useIsFetching(outdated, queryClient) > 0
  const props = {...rest, refreshing: refreshing || isOutdated}
  return (
    <PullToRefresh
      colors={[primary]}
      progressBackgroundColor={surface}
      button={<RefreshButton {...props} />}
      {...props}
    />
  )
}

const LONG_AGO_MS = 5 * MINUTE_MS

/** Something has been changed since the answer came, or may well have. */
const outdated: QueryFilters = {
  type: 'active',
  predicate: ({state}) =>
    state.data !== undefined &&
    (state.isInvalidated || Date.now() - state.dataUpdatedAt > LONG_AGO_MS),
}

function RefreshButton({refreshing, onRefresh}: Pick<Props, 'refreshing' | 'onRefresh'>) {
  const color = useTone('quiet')
  const t = useT()
  return (
    <Touch aria-busy={refreshing} disabled={refreshing} onPress={onRefresh} style={styles.button}>
      <View style={styles.mark}>
        {refreshing ? (
          <Spinner aria-hidden size={14} color={color} />
        ) : (
          <LineIcon name="sync-alt" kind="small" size={12} color={color} />
        )}
      </View>
      <Text kind="small" tone="quiet">
        {t('common.update')}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: space.xs,
    paddingHorizontal: space.m,
  },
  mark: {minWidth: 16, alignItems: 'center'},
})
