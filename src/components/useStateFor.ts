import {useCallback, useState} from 'react'

/** State that starts anew with another key, such as the vehicle that an open screen is asked for. */
export function useStateFor<Value>(
  key: unknown,
  start: () => Value,
): [Value, (value: Value) => void] {
  const [held, setHeld] = useState(() => ({key, value: start()}))
  const current = held.key === key ? held : {key, value: start()}
  if (current !== held) setHeld(current)
  const change = useCallback((value: Value) => setHeld({key, value}), [key])
  return [current.value, change]
}
