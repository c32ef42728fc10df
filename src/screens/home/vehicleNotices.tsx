import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'

import {Ground} from '@/components/cards/Ground'
import {Icon} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {radius, space, tintOn} from '@/components/look'
import {NoVehicle} from '@/components/states/NoVehicle'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useNetworkStatusStore} from '@/stores/network'
import {useColors} from '@/stores/theme'

type Props = {onRetry(): void}

/** Says that the figures below are those of last time; a tap asks for newer ones. */
export function SavedDataBanner({onRetry}: Props) {
  const t = useT()
  const {surface, warning} = useColors()
  const isOnline = useNetworkStatusStore(state => state.isOnline)
  return (
    <Touch onPress={onRetry}>
      <Ground
        color={tintOn(surface, warning, 0.12)}
        style={[styles.banner, {borderColor: tintOn(surface, warning, 0.5)}]}
      >
        <LineIcon name="wifi" kind="small" size={13} color={warning} />
        <Text kind="small" style={styles.words}>
          {t(isOnline ? 'home.vehicles_load_error_desc' : 'home.vehicles_offline_banner')}
        </Text>
        <Text bold kind="small" tone="warning">
          {t('common.retry')}
        </Text>
      </Ground>
    </Touch>
  )
}

/** Without this, a failed load would look like an account without a vehicle. */
export function NotLoadedCard({onRetry}: Props) {
  const t = useT()
  const {error} = useColors()
  return (
    <Card style={styles.notLoaded}>
      <Icon name="wifi" size={36} color={error} />
      <View>
        <Text kind="strong" centred>
          {t('vehicles.cannot_load_list')}
        </Text>
        <Text tone="quiet" centred>
          {t('home.vehicles_load_error_desc')}
        </Text>
      </View>
      <Button icon="sync" label={t('common.retry')} onPress={onRetry} />
    </Card>
  )
}

export const NoVehicleCard = () => (
  <Card style={styles.none}>
    <NoVehicle title="home.no_vehicle_title" />
  </Card>
)

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: space.s,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  words: {flex: 1},
  notLoaded: {alignItems: 'center', gap: space.l, paddingVertical: space.xxl},
  none: {padding: 0},
})
