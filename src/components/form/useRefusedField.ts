import {type RefObject, useEffect} from 'react'
import {whenAnswered} from '@/platform/dialogs'
import type {FieldErrors} from './fieldErrors'
import {useLabel} from './Labelled'

/** Refused saves whose first field has the focus, or gets it. */
const led = new WeakSet<FieldErrors>()

/** Gives the field the focus if it is the first that a save was refused for, once the user has read why. */
export function useRefusedField(field: RefObject<{focus(): void} | null>): void {
  const refusal = useLabel()?.refusal
  useEffect(() => {
    if (!refusal || led.has(refusal)) return
    led.add(refusal)
    return whenAnswered(() => field.current?.focus())
  }, [refusal, field])
}
