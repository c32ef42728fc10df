export type Google = {
  /** Ends a sign-in that left for the browser, when the app was opened as its way back. */
  completePending(): void
  configure(clientId: string): void
  /** Always lets the user choose the account. */
  signIn(): Promise<{idToken: string | null} | 'cancelled'>
}
