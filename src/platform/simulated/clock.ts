const NIGHT_HOUR = 1

/** The phone's clock, by which the app tells day from night. Timers run on as ever. */
export function createPhoneClock() {
  let right: DateConstructor | null = null

  function setRight(): void {
    if (right) globalThis.Date = right
    right = null
  }

  return {
    setRight,
    /** To one o'clock in the coming night. */
    setToNight(): void {
      setRight()
      const real = globalThis.Date
      const night = new real()
      night.setHours(NIGHT_HOUR, 0, 0, 0)
      if (night.getTime() < real.now()) night.setDate(night.getDate() + 1)
      const ahead = night.getTime() - real.now()
      const now = () => real.now() + ahead
      right = real
      globalThis.Date = new Proxy(real, {
        get: (date, name) => (name === 'now' ? now : Reflect.get(date, name)),
        construct: (date, given, called) =>
          Reflect.construct(date, given.length ? given : [now()], called),
      })
    },
  }
}
