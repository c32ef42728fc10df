import {useEffect, useRef} from 'react'
import {type ServiceReceiptReading, useServiceReceiptOcr} from '@/api/services'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {showFailure, tell} from '@/components/dialogs/dialogs'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {pictures} from '@/platform/pictures'
import {isNothingRead, takeReading} from './serviceDraft'
import type {ServiceForm} from './useServiceForm'

/** Lets the server read the picture of a receipt, after telling the user that it leaves the phone. */
export function useReceiptReading({draft, change, region}: ServiceForm) {
  const {mutate: read, isPending} = useServiceReceiptOcr()

  // Another vehicle may be chosen until the answer comes.
  const shown = useRef(region)
  useEffect(() => {
    shown.current = region
  }, [region])

  function take(reading: ServiceReceiptReading) {
    const {current} = shown
    if (isNothingRead(reading, current)) {
      tell('services.receipt_ai_title', 'services.receipt_ai_empty')
    } else change(newest => takeReading(newest, draft, reading, current))
  }

  const send = (uri: string) =>
    read(
      {uri, type: 'image/jpeg', name: 'receipt.jpg'},
      // Given here, they aren't called once the form is closed.
      {onSuccess: take, onError: () => showFailure('services.receipt_ai_error')},
    )

  const pick = useOneAtATime(async () => {
    const source = await askForSource()
    if (!source) return
    try {
      const picture = await pictures[source]({quality: 1})
      if (picture) send(await pictures.reencode(picture.uri, {width: 1600, quality: 0.85}))
    } catch {
      showFailure('services.receipt_ai_pick_failed')
    }
  })
  return {pick, isReading: isPending}
}

const askForSource = () =>
  new Promise<'take' | 'pick' | null>(resolve =>
    ask({
      title: translate('services.receipt_ai_title'),
      message: translate('services.receipt_ai_disclosure'),
      buttons: [
        {text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(null)},
        {text: translate('ocr.take_photo'), onPress: () => resolve('take')},
        {text: translate('ocr.pick_library'), onPress: () => resolve('pick')},
      ],
    }),
  )
