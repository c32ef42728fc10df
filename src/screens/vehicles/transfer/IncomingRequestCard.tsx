import {StyleSheet, View} from 'react-native'
import {useRespondTransferRequest, type VehicleTransferRequest} from '@/api/transfers'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {confirm, showRefusal} from '@/components/dialogs/dialogs'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {displayMoment} from '@/region/day'
import {RequestStatus} from './RequestStatus'

/** Somebody asks for the history of one of the user's vehicles. */
export function IncomingRequestCard({request}: {request: VehicleTransferRequest}) {
  const t = useT()
  const flexBasis = 180 * useLetterSize()
  const {mutateAsync, isPending, isSuccess} = useRespondTransferRequest()
  // What was answered stays so while the lists load anew.
  const answered = isPending || isSuccess
  const {id, vin, status, requested_at, requester_vehicle_name, vehicle_name} = request

  // The user may have left the screen by then, and still has to hear of a refusal.
  const respond = (approve: boolean) =>
    mutateAsync({id, approve}).catch(error => showRefusal(error, 'vehicles.error_generic'))

  const choose = (answer: 'approve' | 'deny') =>
    confirm({
      title: `transfer.confirm_${answer}_title`,
      message: `transfer.confirm_${answer}_body`,
      action: 'common.confirm',
      onConfirm: () => respond(answer === 'approve'),
    })

  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <View style={[styles.words, {flexBasis}]}>
          <Text kind="strong">
            {t('transfer.incoming_title', {name: requester_vehicle_name || '?'})}
          </Text>
          {!!vehicle_name && <Text bold>{vehicle_name}</Text>}
          <Text>VIN: {vin}</Text>
          <Text kind="small" tone="quiet">
            {displayMoment(requested_at)}
          </Text>
        </View>
        <RequestStatus status={status} />
      </View>
      {status === 'pending' && (
        <View style={styles.buttons}>
          <Button
            small
            label={t('transfer.approve_btn')}
            disabled={answered}
            onPress={() => choose('approve')}
            style={styles.button}
          />
          <Button
            small
            kind="secondary"
            label={t('transfer.deny_btn')}
            disabled={answered}
            onPress={() => choose('deny')}
            style={styles.button}
          />
        </View>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.m},
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: space.m},
  words: {flexGrow: 1, flexShrink: 1, gap: 2},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1, flexBasis: 120},
})
