const shown = new Set<string>()

/** For whoever looks into one of them: nothing but errors is printed otherwise. */
export function setLogGroupEnabled(group: string, on: boolean): void {
  if (on) shown.add(group)
  else shown.delete(group)
}

/** Its lines hold a status and a message, never a token or a position. */
export function createLogger(group: string) {
  const prefix = `[obd:${group}]`
  const printer =
    (channel: 'debug' | 'info' | 'warn') =>
    (...values: unknown[]) => {
      if (shown.has(group)) console[channel](prefix, ...values)
    }
  return {
    debug: printer('debug'),
    info: printer('info'),
    warn: printer('warn'),
    error: (...values: unknown[]) => console.error(prefix, ...values),
  }
}
