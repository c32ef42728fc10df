const shown = new Set<string>()

/** Prints the lines of a group. Otherwise only errors are printed. */
export function setLogGroupEnabled(group: string, on: boolean): void {
  if (on) shown.add(group)
  else shown.delete(group)
}

/** Log a status and a message, never a token or a position. */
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
