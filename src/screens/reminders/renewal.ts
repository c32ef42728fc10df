import dayjs from 'dayjs'

const DAY = 'YYYY-MM-DD'

/** The day on which a paper ends next: the old one, in the first later year that is still ahead. */
export function nextDueDay(dueDay: string | null | undefined): string {
  const old = dayjs(dueDay?.slice(0, 10) || undefined)
  const today = dayjs().format(DAY)
  let years = 1
  while (old.add(years, 'year').format(DAY) <= today) years++
  return old.add(years, 'year').format(DAY)
}
