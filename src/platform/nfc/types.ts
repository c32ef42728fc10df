export type Nfc = {
  supported(): Promise<boolean>
  enabled(): Promise<boolean>
  /** Waits until a tag is held to the phone, and resolves once the tag holds this link alone. */
  writeUri(url: string): Promise<void>
  /** Ends that wait. */
  cancel(): Promise<void>
}
