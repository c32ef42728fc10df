import {useRef, useState} from 'react'
import type {TextKey} from '@/i18n'
import {showRefusal} from '../showFailure'

/**
 * For what a form can ask of the server, such as "save" and "delete": one thing at a time, however fast
 * the taps come. After a success nothing more is sent, since the form is about to close.
 */
export function useSending<Errand extends string>() {
  const [sending, setSending] = useState<Errand>()
  const isUnderWay = useRef(false)

  /** What the server refuses is told, in its own words where it has any; the form then works again. */
  async function send(errand: Errand, refusal: TextKey, work: () => Promise<void>): Promise<void> {
    if (isUnderWay.current) return
    isUnderWay.current = true
    setSending(errand)
    try {
      await work()
    } catch (error) {
      isUnderWay.current = false
      setSending(undefined)
      showRefusal(error, refusal)
    }
  }
  return {sending, send}
}
