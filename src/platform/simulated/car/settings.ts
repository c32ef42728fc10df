/** What the adapter was told to do, and what it does after a reset. */
type Settings = {
  echo: boolean
  lineFeeds: boolean
  headers: boolean
  spaces: boolean
  /** The protocol that was asked for; 0 searches. */
  protocol: string
  /** What the search found. */
  found: string | null
  header: string | null
  /** Only this control unit is heard. */
  receive: string | null
  /** Silence ends after so many units of 4 ms. */
  patience: number
}

export const defaults = (): Settings => ({
  echo: true,
  lineFeeds: false,
  headers: false,
  spaces: true,
  protocol: '0',
  found: null,
  header: null,
  receive: null,
  patience: 0x32,
})

export const IDENTITY = 'ELM327 v1.5'

type Rule = [pattern: RegExp, obey: (settings: Settings, value: string) => string | undefined]

const flag = (name: 'echo' | 'lineFeeds' | 'headers' | 'spaces') =>
  function obey(settings: Settings, value: string): undefined {
    settings[name] = value === '1'
  }

const rules: Rule[] = [
  [/^I$/, () => IDENTITY],
  [/^D$/, settings => void Object.assign(settings, defaults())],
  [/^E([01])$/, flag('echo')],
  [/^L([01])$/, flag('lineFeeds')],
  [/^H([01])$/, flag('headers')],
  [/^S([01])$/, flag('spaces')],
  [
    /^SP(A?[0-9A-C])$/,
    (settings, protocol) =>
      void Object.assign(settings, {protocol: protocol.slice(-1), found: null}),
  ],
  [/^SH([0-9A-F]{3}|[0-9A-F]{6})$/, (settings, header) => void Object.assign(settings, {header})],
  [
    /^CRA([0-9A-F]{3}|[0-9A-F]{8}|)$/,
    (settings, address) => void Object.assign(settings, {receive: address || null}),
  ],
  [
    /^ST([0-9A-F]{2})$/,
    (settings, units) => void Object.assign(settings, {patience: Number.parseInt(units, 16)}),
  ],
  [/^DPN$/, ({protocol, found}) => (protocol === '0' ? `A${found ?? '0'}` : protocol)],
  [/^(?:AT[012]|AL|NL|M[01]|CAF[01]|FCSH[0-9A-F]{3,6}|FCSD[0-9A-F]+|FCSM[012])$/, () => undefined],
]

/** Obeys a command without its "AT" and gives the line to print; null when it is unknown. */
export function obey(settings: Settings, command: string): string | null {
  for (const [pattern, rule] of rules) {
    const match = pattern.exec(command)
    if (match) return rule(settings, match[1] ?? '') ?? 'OK'
  }
  return null
}
