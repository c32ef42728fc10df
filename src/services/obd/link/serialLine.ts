/** An open way for bytes to and from an adapter, whatever carries them. */
export type SerialLine = {
  transport: Transport
  id: string
  name: string | null
  write(base64: string): Promise<void>
  /** Ends its subscriptions; the connection itself may stay. */
  detach(): void
}

export type Transport = 'ble' | 'classic'

/** What the opener of a line hands in, to hear from it. */
export type Opening = {
  /** Throws when the line isn't wanted any more; asked after each wait. */
  assertWanted(): void
  log: Log
  onData(base64: string): void
  /** Receiving failed; the line may still be there. */
  onError(error: Error): void
  onLost(): void
}

export type Log = (tag: `#${string}`, text: string) => void
