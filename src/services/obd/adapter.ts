/** Sends to the adapter one command at a time, in the order of the calls. */
export type CommandChannel = {
  /**
   * Resolves with the text before the adapter's prompt, trimmed, its inner line breaks kept.
   * Rejects on a time-out (2000 ms unless given), a write error or a changed link. An adapter that
   * isn't done after `stopAfterMs` is told to stop, and what it has printed is the reply.
   */
  sendCommand(command: string, timeoutMs?: number, stopAfterMs?: number): Promise<string>
  /**
   * Sends all in one go, nothing in between, and resolves with the replies. The first failure
   * rejects and ends the batch.
   */
  sendCommandBatch(commands: readonly string[], timeoutMs?: number): Promise<string[]>
}

/** What reading a car needs of the link to its adapter. */
export type Adapter = CommandChannel & {
  isConnected(): boolean
  /** Null while there is no link. */
  getDeviceId(): string | null
  /**
   * Keeps everyone else's commands waiting until `work` has settled, so that nobody reads under
   * a header that belongs to someone else. `work` must send through the channel it is given: a
   * command sent any other way would wait for the end of the section that waits for it.
   */
  exclusive<Result>(work: (channel: CommandChannel) => Promise<Result>): Promise<Result>
  /** Called when the link has ended for good, not while it reconnects. Returns its undo. */
  addDisconnectListener(listener: () => void): () => void
  /** Called with the command that the adapter never answered, so that its link is made anew. Returns its undo. */
  addHangListener(listener: (command: string) => void): () => void
}

/** One command with its reply, or a diagnostic line whose `cmd` begins with "#". */
export type SessionLogEntry = {t: number; cmd: string; res: string}

export type SessionLog = {
  getSessionLog(): SessionLogEntry[]
  logDiagnostic(tag: `#${string}`, text: string): void
}
