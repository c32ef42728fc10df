const KNOWN_WORDS = ['VGATE', 'VLINK', 'ICAR', 'KONNWEI']

/** Whether a device's advertised name is that of a usual OBD adapter. */
export function isKnownAdapterName(name: string | null | undefined): boolean {
  const upper = name?.toUpperCase() ?? ''
  return KNOWN_WORDS.some(word => upper.includes(word))
}
