type LunarDate = {
  day: number
  month: number
  /** Numbered like the Gregorian year in which most of it lies. */
  year: number
  /** The month repeats the number of the one before it. */
  leap: boolean
}

/** The calendar is Vietnam's, wherever the phone is. */
const ZONE = 7 / 24
/** The mean time from one new moon to the next, in days. */
const MONTH = 29.530588853
/** The new moon from which they are counted, on the first day of 1900. */
const FIRST_MOON = 2415021.076998695

const sin = (degrees: number) => Math.sin((degrees * Math.PI) / 180)

/** The date in the Vietnamese lunar calendar, worked out from the moon and the sun. */
export function solarToLunar(day: number, month: number, year: number): LunarDate {
  const today = dayNumber(day, month, year)
  // The mean moon is up to a day away from the real one, either way.
  let moon = Math.floor((today - FIRST_MOON) / MONTH) + 1
  while (newMoonDay(moon) > today) moon--
  const start = newMoonDay(moon)

  const thisSolstice = solsticeMonth(year)
  const isAfter = thisSolstice < start
  const before = isAfter ? thisSolstice : solsticeMonth(year - 1)
  const after = isAfter ? solsticeMonth(year + 1) : thisSolstice

  const passed = Math.floor((start - before) / 29)
  const leapAt = after - before > 365 ? leapMonth(before) : Number.POSITIVE_INFINITY
  const number = passed + (passed >= leapAt ? 10 : 11)
  return {
    day: today - start + 1,
    month: number > 12 ? number - 12 : number,
    year: (isAfter ? year + 1 : year) - (number <= 12 && passed < 4 ? 1 : 0),
    leap: passed === leapAt,
  }
}

/** Counts the days since long ago (Julian day number). */
function dayNumber(day: number, month: number, year: number): number {
  const early = Math.floor((14 - month) / 12)
  const y = year + 4800 - early
  const m = month + 12 * early - 3
  const julian = day + Math.floor((153 * m + 2) / 5) + 365 * y + Math.floor(y / 4) - 32083
  const gregorian = julian - Math.floor(y / 100) + Math.floor(y / 400) + 38
  return gregorian < 2299161 ? julian : gregorian
}

/** The day on which a month begins. */
const newMoonDay = (moon: number): number => Math.floor(newMoon(moon) + 0.5 + ZONE)

/** The first day of the month with the winter solstice, from which the other months are numbered. */
function solsticeMonth(year: number): number {
  const moon = Math.floor((dayNumber(31, 12, year) - 2415021) / MONTH)
  const start = newMoonDay(moon)
  return sunSector(start) >= 9 ? newMoonDay(moon - 1) : start
}

/** In a year of thirteen months the one in which the sun enters no new sector repeats a number. */
function leapMonth(solsticeStart: number): number {
  const moon = Math.floor((solsticeStart - FIRST_MOON) / MONTH + 0.5)
  let month = 1
  while (month < 13 && sectorOf(moon + month) !== sectorOf(moon + month + 1)) month++
  return month
}

const sectorOf = (moon: number): number => sunSector(newMoonDay(moon))

/** In which of twelve parts of its way the sun stands when a day begins; the ninth starts in winter. */
const sunSector = (day: number): number => Math.floor(sunLongitude(day - 0.5 - ZONE) / 30)

/** In degrees, from 0 to less than 360. */
function sunLongitude(moment: number): number {
  const t = (moment - 2451545) / 36525
  const anomaly = 357.5291 + 35999.0503 * t - 0.0001559 * t ** 2 - 4.8e-7 * t ** 3
  const mean = 280.46645 + 36000.76983 * t + 0.0003032 * t ** 2
  const ahead =
    (1.9146 - 0.004817 * t - 0.000014 * t ** 2) * sin(anomaly) +
    (0.019993 - 0.000101 * t) * sin(2 * anomaly) +
    0.00029 * sin(3 * anomaly)
  const longitude = mean + ahead
  return longitude - 360 * Math.floor(longitude / 360)
}

/** The moment of a new moon, in days that begin at noon in Greenwich. */
function newMoon(moon: number): number {
  const t = moon / 1236.85
  const mean =
    2415020.75933 +
    29.53058868 * moon +
    0.0001178 * t ** 2 -
    1.55e-7 * t ** 3 +
    0.00033 * sin(166.56 + 132.87 * t - 0.009173 * t ** 2)
  const sun = 359.2242 + 29.10535608 * moon - 0.0000333 * t ** 2 - 0.00000347 * t ** 3
  const own = 306.0253 + 385.81691806 * moon + 0.0107306 * t ** 2 + 0.00001236 * t ** 3
  const height = 21.2964 + 390.67050646 * moon - 0.0016528 * t ** 2 - 0.00000239 * t ** 3
  const late =
    (0.1734 - 0.000393 * t) * sin(sun) +
    0.0021 * sin(2 * sun) -
    0.4068 * sin(own) +
    0.0161 * sin(2 * own) -
    0.0004 * sin(3 * own) +
    0.0104 * sin(2 * height) -
    0.0051 * sin(sun + own) -
    0.0074 * sin(sun - own) +
    0.0004 * sin(2 * height + sun) -
    0.0004 * sin(2 * height - sun) -
    0.0006 * sin(2 * height + own) +
    0.001 * sin(2 * height - own) +
    0.0005 * sin(2 * own + sun)
  return mean + late - clockDrift(t)
}

/** How far the earth's turning lags behind an even clock, in days; `t` in centuries since 1900. */
const clockDrift = (t: number): number =>
  t < -11
    ? 0.001 + 0.000839 * t + 0.0002261 * t ** 2 - 0.00000845 * t ** 3 - 8.1e-8 * t ** 4
    : -0.000278 + 0.000265 * t + 0.000262 * t ** 2
