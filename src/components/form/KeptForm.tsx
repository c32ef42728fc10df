import {useRoute} from '@react-navigation/native'
import {Fragment, type ReactNode, useContext, useEffect, useRef, useState} from 'react'
import {
  formOn,
  openForms,
  stillUnsent,
  type UnsentForm,
  UnsentFormContext,
  unsentFormOf,
} from '@/api/cache/unsentForms'
import {LoadingView} from '../states/LoadingView'

/** Around the screen of a new record: brings back its form when the app or the session ended before it was saved. */
export function KeptForm({children}: {children: ReactNode}) {
  const {name, params} = useRoute()
  const [place] = useState(() => {
    const {vehicleId, ...others}: {vehicleId?: number} = params ?? {}
    return {screen: name, askedFor: JSON.stringify(others)}
  })
  const [form, setForm] = useState<ReturnType<typeof formOn> | undefined>(() => formOn(place))
  const [chosen, choose] = useState<number>()
  const [saved, setSaved] = useState<UnsentForm>()
  const [elsewhere, setElsewhere] = useState<UnsentForm>()
  const lookedFor = useRef<(number | null)[]>([])
  const wanted = useRef<number | null>(undefined)
  useEffect(() => {
    if (!form) return undefined
    openForms.add(form.id)
    return () => void openForms.delete(form.id)
  }, [form])
  if (!form) return <LoadingView />

  async function bringBack(vehicleId: number | null | undefined) {
    wanted.current = vehicleId
    if (vehicleId === undefined || lookedFor.current.includes(vehicleId)) return
    lookedFor.current.push(vehicleId)
    const before = await unsentFormOf(place, vehicleId)
    // Its user may have begun to type meanwhile.
    if (!before || wanted.current !== vehicleId) return
    const isHere = before.vehicleId === vehicleId
    if (!isHere && elsewhere?.id === before.id) return
    // Also for a mere word on it, which would push down what somebody types.
    setForm(undefined)
    choose(vehicleId ?? undefined)
    const left = await stillUnsent(before)
    const isSaved = isHere && !left
    if (isSaved) formOn(place, before).drop()
    setSaved(isSaved ? before : undefined)
    setElsewhere(isHere ? undefined : left)
    setForm(formOn(place, isHere ? left : undefined))
  }
  function beginAnew() {
    form?.drop()
    setForm(formOn(place))
  }
  return (
    <UnsentFormContext value={{...form, vehicleId: chosen, saved, elsewhere, bringBack, beginAnew}}>
      <Fragment key={form.id}>{children}</Fragment>
    </UnsentFormContext>
  )
}

/** To be called by the form with the vehicle that it is for, once that is known; null where it has none. */
export function useBringBack(vehicleId: number | null | undefined, isTouched: boolean): void {
  const form = useContext(UnsentFormContext)
  useEffect(() => void form?.bringBack(isTouched ? undefined : vehicleId))
}
