export const AMBER = '#f59e0b'
export const GREEN = '#10b981'
/** Of a badge that was a secret. */
export const PURPLE = '#a855f7'

const LEVELS: Partial<Record<string, string>> = {
  slate: '#94a3b8',
  sky: '#0ea5e9',
  amber: AMBER,
  violet: '#7c3aed',
  fuchsia: '#d946ef',
  rose: '#f43f5e',
}

export const levelColor = (word: string): string => LEVELS[word] ?? AMBER
