/** One value that only cars of one model give. */
export type CustomPidDefinition = {
  id: string
  label: string
  /** Make, a blank, model; compared without regard to case, blanks and hyphens. */
  vehicle: string
  /** "22" or "21". */
  mode: string
  pid: string
  /** Turns the data bytes A, B, C … into the value, such as "(A*256+B)/10". */
  formula: string
  min: number
  max: number
  unit: string
  /** Three hex digits, or four for a 29-bit address without the tester's byte. */
  ecuHeader: string
  referenceUrl: string
  /** The source of the request has not confirmed it. */
  experimental?: boolean
}

/** How the data bytes are read. */
export type Reading = Pick<CustomPidDefinition, 'formula' | 'max'> & {
  /** "Odometer" unless given. */
  label?: string
  /** "kilometers" unless given. */
  unit?: string
  /** 0 unless given. */
  min?: number
  /** The source's name of the value, made from the label unless given. */
  signal?: string
}

/** One request that several models share. `vehicles` names them by make, parted by blanks. */
export type CommunityRow = readonly [
  request: string,
  ecuHeader: string,
  reading: Reading,
  vehicles: Readonly<Record<string, string>>,
]

/** Whether a value is the charge of an electric car's drive battery, in percent. */
export const isDriveCharge = (id: string): boolean => /_soc(_|$)|_state_of_charge/.test(id)
