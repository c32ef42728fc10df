import {useCallback, useEffect, useState} from 'react'

/** Holds a value that goes by itself. A new one starts its own time. */
export function useBriefly<Value>(): [Value | undefined, (value: Value, ms: number) => void] {
  const [shown, setShown] = useState<{value: Value; ms: number}>()
  useEffect(() => {
    if (!shown) return
    const timer = setTimeout(() => setShown(undefined), shown.ms)
    return () => clearTimeout(timer)
  }, [shown])
  const show = useCallback((value: Value, ms: number) => setShown({value, ms}), [])
  return [shown?.value, show]
}
