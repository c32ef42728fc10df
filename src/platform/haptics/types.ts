export type Haptics = {
  light(): Promise<void>
  success(): Promise<void>
  error(): Promise<void>
}
