/** Lets the user pick a day, "YYYY-MM-DD" in local time, beginning at `day`. Null when the user cancels. */
export type PickDate = (day: string) => Promise<string | null>
