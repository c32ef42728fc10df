export type Google = {
  /** Completes a sign-in in the browser, when that has opened the app again. */
  completePending(): void
  configure(clientId: string): void
  /** Always lets the user choose the account. */
  signIn(): Promise<{idToken: string | null} | 'cancelled'>
}
