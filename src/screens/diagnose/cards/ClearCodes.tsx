import {useEffect, useRef, useState} from 'react'
import {Button} from '@/components/buttons/Button'
import {confirmation, tell} from '@/components/dialogs/dialogs'
import {useFuelT} from '@/components/fuelWords'
import type {TextKey} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {obdConnection} from '@/services/obd/connection'
import type {ClearDtcResult} from '@/services/obd/elm327'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'

const REASONS = ['engine_running', 'not_supported', 'no_response', 'unknown'] as const

const clearDtcFailMessageKey = (reason: ClearDtcResult['reason']): TextKey =>
  `obd.dtc_clear_fail_${REASONS.find(known => known === reason) ?? 'unknown'}`

/** Has the car forget its codes, once the user knows what that does and doesn't do. */
export function ClearCodes({disabled}: {disabled: boolean}) {
  const t = useFuelT()
  const [isClearing, setClearing] = useState(false)
  const isShown = useRef(false)
  useEffect(() => {
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])

  async function clear(isSameCar: () => boolean) {
    if (!isSameCar()) return tell('obd.dtc_clear_fail', 'obd.dtc_clear_fail_other_car')
    setClearing(true)
    const {ok, reason} = await obdLiveMonitor.clearDtcAndRefresh()
    if (!isShown.current) return
    setClearing(false)
    if (!ok)
      return ask({title: t('obd.dtc_clear_fail'), message: t(clearDtcFailMessageKey(reason))})
    const codes = obdLiveMonitor.getLastConfirmedDtc().map(({code}) => code)
    ask({
      title: t('obd.dtc_clear_success'),
      message: codes.length
        ? t('obd.dtc_returned', {codes: codes.join(', ')})
        : t('obd.readiness_disclaimer'),
    })
  }

  return (
    <Button
      kind="danger"
      icon="eraser"
      label={t('obd.dtc_clear_btn')}
      disabled={disabled}
      busy={isClearing}
      onPress={() => {
        const isSameCar = obdConnection.rememberCar()
        const question = confirmation({
          title: 'obd.dtc_clear_confirm_title',
          message: 'obd.dtc_clear_confirm_body',
          action: 'obd.dtc_clear_confirm_cta',
          isDestructive: true,
          onConfirm: () => clear(isSameCar),
        })
        ask({...question, message: t('obd.dtc_clear_confirm_body')})
      }}
    />
  )
}
