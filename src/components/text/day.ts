/** Year, month and day of a text like "2024-05-07", without the time that may follow. */
export const partsOfDay = (value: string | null | undefined): string[] =>
  (value ?? '').replace(/[T ].*/s, '').split('-')

/** "2024-05-07T23:30:00Z" reads 07/05/2024 everywhere; what isn't a day is shown as it is. */
export function displayDate(value: string | null | undefined): string | null | undefined {
  const parts = partsOfDay(value)
  return parts.length === 3 ? parts.reverse().join('/') : value
}
