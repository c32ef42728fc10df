import {vehicleOdometer} from '@/api/vehicleFacts'
import {useBriefly} from '@/components/useBriefly'
import {isCorrection} from '@/recognition/corrections'
import {odometerApart, spokenOdometer} from '@/recognition/spokenFields'
import {formatMoney, formatNumber, moneyDecimals} from '@/region'
import {useUnitT} from '@/stores/region'
import {enterSaid} from './enterAmounts'
import {typedOnly} from './refuelDraft'
import {spokenAmounts, spokenLitrePrice} from './spokenAmount'
import type {RefuelForm} from './useNewRefuel'

type SpokenField = 'total' | 'liters' | 'price' | 'odo'

const HIGHLIGHT_MS = 1500

/** Fills in what was heard, each figure into its field, and names them. An empty text means that none was understood. */
export function useVoiceEntry(form: RefuelForm) {
  const t = useUnitT()
  const {region} = form
  const [highlighted = [], highlight] = useBriefly<readonly SpokenField[]>()

  function tell(filled: Partial<Record<SpokenField, string>>): string {
    highlight(Object.keys(filled) as SpokenField[], HIGHLIGHT_MS)
    return Object.values(filled).join(', ')
  }

  function handleSmartVoice(_number: string, transcript: string): string {
    const {reading, rest} = odometerApart(transcript)
    const corrects = isCorrection(transcript)
    const {total, volume} = spokenAmounts(
      rest,
      form.vehicle,
      region,
      corrects ? '' : typedOnly(form.draft.total).text,
      form.draft.proposed.stored,
    )
    const price = (total && !volume && spokenLitrePrice(rest)) || undefined
    if (total || volume) {
      form.change(newest => enterSaid(newest, {total, volume, price}, region, corrects))
    }
    const filled: Partial<Record<SpokenField, string>> = {}
    if (volume) {
      const value = volume.replace('.', region.decimalSep)
      filled.liters = t('add_refuel.voice_liters', {value})
    }
    if (price) {
      const value = formatNumber(Number(price), 0, region)
      filled.price = `${t('refuels.price_per_liter_label')}: ${value}`
    }
    if (total) {
      const amount = moneyDecimals(region) > 0 ? Number(total) : Math.trunc(Number(total))
      const value = formatMoney(amount, undefined, region)
      filled.total = t('add_refuel.voice_total_amount', {value})
    }
    return tell({...filled, ...fillOdometer(reading)})
  }

  function fillOdometer(said: string): {odo?: string} {
    const reading = spokenOdometer(said, vehicleOdometer(form.vehicle))
    if (!reading) return {}
    form.handleOdometerChange(reading)
    return {odo: t('voice.odometer', {value: formatNumber(Number(reading), 0, region)})}
  }

  const handleOdoVoice = (_number: string, transcript: string): string =>
    tell(fillOdometer(transcript))

  return {handleSmartVoice, handleOdoVoice, highlighted}
}
