export type Nfc = {
  supported(): Promise<boolean>
  enabled(): Promise<boolean>
  /** Waits until a tag is held to the phone, and replaces its content with this link. */
  writeUri(url: string): Promise<void>
  /** Ends a `writeUri` that still waits. */
  cancel(): Promise<void>
}
