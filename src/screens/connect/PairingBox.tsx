import {StyleSheet} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {SwitchRow} from '@/components/form/SwitchRow'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import type {usePairing} from './usePairing'

/** Only for a vehicle that has an adapter of its own. */
export function PairingBox({
  pairing,
  isForgetting,
  switchAutoConnect,
  forget,
}: ReturnType<typeof usePairing>) {
  const t = useT()
  if (!pairing) return null
  return (
    <Card style={styles.card}>
      <SwitchRow
        label={t('obd.auto_connect_launch_title')}
        hint={t('obd.auto_connect_launch_desc')}
        value={pairing.autoConnect !== false}
        onChange={switchAutoConnect}
      />
      <Button
        small
        kind="danger"
        label={t('obd.forget_device')}
        busy={isForgetting}
        onPress={forget}
        style={styles.forget}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  forget: {alignSelf: 'flex-end'},
})
