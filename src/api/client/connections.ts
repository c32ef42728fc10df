/**
 * What the layers above hand in at start, so that the client knows none of them. Apart from the client, which
 * loads with the first request.
 */
type Connections = {
  /** The token of the session in memory. */
  getToken(): string | null
  /** Ends the session that the server no longer accepts. */
  onUnauthorized(): Promise<void>
  /** The server was reached: waiting uploads have a chance. */
  onSuccess(): void
}

export const connections: Connections = {
  getToken: () => null,
  onUnauthorized: async () => {},
  onSuccess: () => {},
}

export function connectClient(given: Connections): void {
  Object.assign(connections, given)
}
