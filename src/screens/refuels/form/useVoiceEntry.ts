import {useT} from '@/i18n'
import {DEFAULT_REGION, formatMoney, formatNumber, moneyDecimals} from '@/region'
import {parseLiters} from '../amounts'
import {spokenAmount} from './spokenAmount'
import type {Feedback} from './useFeedback'
import type {RefuelForm} from './useNewRefuel'

/** Puts what was heard where it belongs. The number is empty when none was heard. */
export function useVoiceEntry(form: RefuelForm, {showVoiceToast}: Feedback) {
  const t = useT()
  const {region} = form
  const notRecognized = () => showVoiceToast('error', t('add_refuel.voice_not_recognized'))
  const filled = (value: string) => t('add_refuel.filled_prefix', {value})

  function handleSmartVoice(number: string, transcript: string) {
    if (!number) return notRecognized()
    if (spokenAmount(number, transcript) === 'total') {
      form.handleTongTienChange(number)
      const amount = moneyDecimals(region) > 0 ? Number(number) : Math.trunc(Number(number))
      const value = formatMoney(amount, undefined, region)
      showVoiceToast('success', filled(t('add_refuel.voice_total_amount', {value})), 'total')
    } else {
      form.handleSoLitChange(number)
      const value = parseLiters(number)
      showVoiceToast('success', filled(t('add_refuel.voice_liters', {value})), 'liters')
    }
  }

  function handleOdoVoice(number: string) {
    if (!number) return notRecognized()
    const reading = Math.round(Number(number))
    form.handleOdometerChange(String(reading))
    // Speech is Vietnamese, and so is the way its figures are written.
    const value = formatNumber(reading, 0, DEFAULT_REGION)
    showVoiceToast('success', filled(t('add_refuel.voice_odo', {value})), 'odo')
  }
  return {handleSmartVoice, handleOdoVoice}
}
