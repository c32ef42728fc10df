/** Days are local, "YYYY-MM-DD"; null when the user cancels. */
export type PickDate = (day: string) => Promise<string | null>
