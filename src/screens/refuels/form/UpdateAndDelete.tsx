import {type RefuelFields, useDeleteRefuel, useUpdateRefuel} from '@/api/refuels'
import {maybeShowInterstitialAfterSave} from '@/components/ads/adMob'
import {Button} from '@/components/Button'
import {FieldRow} from '@/components/form/FieldRow'
import {showRefusal} from '@/components/showFailure'
import {useT} from '@/i18n'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {ask} from '@/platform/dialogs'
import {hasAmount, type RefuelDraft} from './refuelDraft'

type Props = {id: number; draft: RefuelDraft; fields(): Omit<RefuelFields, 'vehicle_id'>}

/** Both close the form once the server has agreed. */
export function UpdateAndDelete({id, draft, fields}: Props) {
  const t = useT()
  const leave = useLeaveScreen()
  const updating = useUpdateRefuel()
  const deleting = useDeleteRefuel()
  // What was done stays busy until the form has closed.
  const isUpdating = updating.isPending || updating.isSuccess
  const isDeleting = deleting.isPending || deleting.isSuccess

  async function handleUpdate() {
    if (!hasAmount(draft)) {
      ask({title: t('common.error'), message: t('refuels.error_amount_or_liters')})
      return
    }
    try {
      await updating.mutateAsync({id, data: fields()})
      leave()
    } catch (error) {
      showRefusal(error, 'refuels.update_failed')
    }
  }

  async function remove() {
    try {
      await deleting.mutateAsync(id)
      maybeShowInterstitialAfterSave()
      leave()
    } catch (error) {
      showRefusal(error, 'refuels.delete_failed')
    }
  }

  const handleDelete = () =>
    ask({
      title: t('refuels.delete_confirm_title'),
      message: t('refuels.delete_confirm_message'),
      buttons: [
        {text: t('common.cancel'), style: 'cancel'},
        {text: t('common.delete'), style: 'destructive', onPress: remove},
      ],
    })

  return (
    <FieldRow>
      <Button
        label={t('common.update')}
        busy={isUpdating}
        disabled={isDeleting}
        onPress={handleUpdate}
      />
      <Button
        kind="danger"
        label={t('common.delete')}
        busy={isDeleting}
        disabled={isUpdating}
        onPress={handleDelete}
      />
    </FieldRow>
  )
}
