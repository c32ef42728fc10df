const NIGHT_HOUR = 1

/** Sets the clock of the page to another time. Timers aren't affected. */
export function createPhoneClock() {
  let right: DateConstructor | null = null

  function setRight(): void {
    if (right) globalThis.Date = right
    right = null
  }

  /** Sets it so many milliseconds ahead of the right time, or back with a negative number. */
  function setAhead(ms: number): void {
    setRight()
    const real = globalThis.Date
    const now = () => real.now() + ms
    right = real
    globalThis.Date = new Proxy(real, {
      get: (date, name) => (name === 'now' ? now : Reflect.get(date, name)),
      construct: (date, given, called) =>
        Reflect.construct(date, given.length ? given : [now()], called),
    })
  }

  return {
    setRight,
    setAhead,
    /** Sets it to one o'clock in the coming night. */
    setToNight(): void {
      setRight()
      const night = new Date()
      night.setHours(NIGHT_HOUR, 0, 0, 0)
      if (night.getTime() < Date.now()) night.setDate(night.getDate() + 1)
      setAhead(night.getTime() - Date.now())
    },
  }
}
