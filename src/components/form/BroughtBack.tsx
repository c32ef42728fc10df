import dayjs from 'dayjs'
import {useContext} from 'react'
import {View} from 'react-native'
import {mayBeStored, UnsentFormContext} from '@/api/cache/unsentForms'
import {sentences} from '@/data/sentences'
import {useT} from '@/i18n'
import {clearDate} from '@/region/day'
import {useColors} from '@/stores/theme'
import {LinkButton} from '../buttons/LinkButton'
import {Notice} from '../states/Notice'

/** Says why a form that was just opened isn't empty, and empties it for whoever means another record. */
export function BroughtBack() {
  const t = useT()
  const {textSecondary} = useColors()
  const form = useContext(UnsentFormContext)
  if (!form?.before) return null
  const {at, lacksPhoto} = form.before
  const day = clearDate(dayjs(at).format('YYYY-MM-DD'))
  const text = t(mayBeStored(form.before) ? 'common.left_unsure' : 'common.left_unsaved', {day})
  return (
    <View>
      <Notice
        icon="history"
        color={textSecondary}
        text={sentences(text, lacksPhoto ? t('common.left_photo') : undefined)}
      />
      <LinkButton onward icon="trash" label={t('common.delete')} onPress={form.beginAnew} />
    </View>
  )
}
