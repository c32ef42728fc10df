/** Warnings carry no question, no answer and nothing of a request, whose headers hold the token. */
export const warn = (what: string, why: string): void => console.warn(`[KivoAgent] ${what}`, why)

export const reasonOf = (error: unknown): string =>
  error instanceof Error ? error.message : 'unknown'
