/** Lines for whoever debugs the app. They hold a status and a message, never a token or a position. */
const groups: Record<string, boolean> = {
  ble: false,
  elm: false,
  pid: false,
  scheduler: false,
  dtc: false,
  knowledge: false,
  performance: false,
  sync: false,
}
const namedGroups = Object.keys(groups)

export function createLogger(group: string) {
  const prefix = `[obd:${group}]`
  return {
    debug: (...values: unknown[]) => {
      if (isLogGroupEnabled(group)) console.debug(prefix, ...values)
    },
    info: (...values: unknown[]) => {
      if (isLogGroupEnabled(group)) console.info(prefix, ...values)
    },
    warn: (...values: unknown[]) => {
      if (isLogGroupEnabled(group)) console.warn(prefix, ...values)
    },
    error: (...values: unknown[]) => console.error(prefix, ...values),
  }
}

export function setLogGroupEnabled(group: string, on: boolean): void {
  groups[group] = on
}

export function isLogGroupEnabled(group: string): boolean {
  return Object.hasOwn(groups, group) && groups[group] === true
}

export function setAllLogGroupsEnabled(on: boolean): void {
  for (const group of namedGroups) groups[group] = on
}
