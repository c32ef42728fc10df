import dayjs from 'dayjs'
import {useContext} from 'react'
import {View} from 'react-native'
import {mayBeStored, type UnsentForm, UnsentFormContext} from '@/api/cache/unsentForms'
import {vehicleName} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'
import {sentences} from '@/data/sentences'
import {useT} from '@/i18n'
import {clearDate} from '@/region/day'
import {useColors} from '@/stores/theme'
import {LinkButton} from '../buttons/LinkButton'
import {Notice} from '../states/Notice'

/**
 * Says why a form that was just opened isn't empty, and empties it for whoever means another record; or what has
 * become of what somebody may look for in an empty one.
 */
export function BroughtBack() {
  const t = useT()
  const {textSecondary} = useColors()
  const form = useContext(UnsentFormContext)
  if (!form) return null
  const {before, saved, elsewhere} = form
  if (saved && !before) {
    const text = t('common.left_saved', {day: dayOf(saved)})
    return <Notice icon="check" color={textSecondary} text={text} />
  }
  if (elsewhere && !before) return <LeftElsewhere form={elsewhere} />
  if (!before) return null
  const day = dayOf(before)
  const text = t(mayBeStored(before) ? 'common.left_unsure' : 'common.left_unsaved', {day})
  return (
    <View>
      <Notice
        icon="history"
        color={textSecondary}
        text={sentences(text, before.lacksPhoto ? t('common.left_photo') : undefined)}
      />
      <LinkButton onward icon="trash" label={t('common.delete')} onPress={form.beginAnew} />
    </View>
  )
}

function LeftElsewhere({form}: {form: UnsentForm}) {
  const t = useT()
  const {textSecondary} = useColors()
  const vehicle = useListedVehicle(form.vehicleId)
  if (!vehicle) return null
  const params = {day: dayOf(form), vehicle: vehicleName(vehicle)}
  return <Notice icon="history" color={textSecondary} text={t('common.left_elsewhere', params)} />
}

const dayOf = ({at}: UnsentForm) => clearDate(dayjs(at).format('YYYY-MM-DD'))
