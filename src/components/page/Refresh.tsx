import {type RefreshControlProps, StyleSheet, View} from 'react-native'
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

/** The `refreshControl` of every list: pulled on a phone, a button in a browser. */
export function Refresh(props: Props) {
  const {primary, surface} = useColors()
  return (
    <PullToRefresh
      colors={[primary]}
      progressBackgroundColor={surface}
      button={<RefreshButton {...props} />}
      {...props}
    />
  )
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
