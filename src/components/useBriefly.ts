import {useCallback, useEffect, useState} from 'react'

/** Holds a value for some time, such as the text of a notice. A new one starts its own time. */
export function useBriefly<Value>() {
  const [shown, setShown] = useState<{value: Value; ms: number}>()
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => setShown(undefined), shown.ms)
    return () => clearTimeout(timer)
  }, [shown])
  const show = useCallback((value: Value, ms: number) => setShown({value, ms}), [])
  const hide = useCallback(() => setShown(undefined), [])
  return [shown?.value, show, hide] as const
}
