import {useCallback, useEffect, useState} from 'react'
import {screenReader} from '@/platform/screenReader'

/** Takes something away after a while, later for whoever reads or moves slowly. The returned function calls it off. */
export function onceRead(ms: number, takeAway: () => void): () => void {
  let isOff = false
  let timer = setTimeout(takeAway, ms)
  screenReader.timeFor(ms).then(
    wanted => {
      if (isOff || wanted <= ms) return
      clearTimeout(timer)
      timer = setTimeout(takeAway, wanted)
    },
    () => {},
  )
  return () => {
    isOff = true
    clearTimeout(timer)
  }
}

/** Holds a value for some time, such as the text of a notice. A new one starts its own time. */
export function useBriefly<Value>() {
  const [shown, setShown] = useState<{value: Value; ms: number}>()
  useEffect(() => shown && onceRead(shown.ms, () => setShown(undefined)), [shown])
  const show = useCallback((value: Value, ms: number) => setShown({value, ms}), [])
  const hide = useCallback(() => setShown(undefined), [])
  return [shown?.value, show, hide] as const
}
