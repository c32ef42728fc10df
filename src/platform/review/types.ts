export type Review = {
  available(): Promise<boolean>
  request(): Promise<void>
}
