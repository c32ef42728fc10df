import {dayNumber} from '../days'
import {sum} from '../figures'
import {randomFrom} from '../random'
import {courseOf, type Entered} from './course'
import {type Drive, recordedOn} from './drives'
import {judge} from './judge'
import {odometerLine} from './line'

describe('the line through the readings', () => {
  const line = odometerLine([
    // A slip, corrected on the same day.
    {ngay: '2026-01-11', odometer: 12_000},
    {ngay: '2026-01-01', odometer: 1000},
    {ngay: '2026-01-11', odometer: 1200},
  ])

  it('is straight between two days and goes on at its pace', () => {
    expect(line.pace).toBe(20)
    expect(line.at('2026-01-06')).toBe(1100)
    expect(line.at('2026-01-16')).toBe(1300)
    expect(line.at('2025-12-01')).toBe(1000)
    // Nobody knows yet what was driven after the last reading.
    expect(line.between('2026-01-06', '2026-01-16')).toBe(100)
  })

  const typed = (odometer: number) => ({...refuelled(odometer), is_typed: 1})
  const refuelled = (odometer: number) => ({ngay: '2026-01-01', odometer})
  it.each([
    ['also of the first day', 90, [typed(31_250), refuelled(31_290)]],
    [
      'also all that was recorded then',
      440,
      [typed(30_900), {...refuelled(31_290), is_automatic: 1}],
    ],
    ['but no slip put right by hand', 50, [typed(31_250), typed(31_290)]],
    ['and no guess put right at the pump', 50, [typed(30_900), refuelled(31_290)]],
  ])('counts drives, %s', (_, km, firstDay) => {
    const entries = [...firstDay, {ngay: '2026-01-05', odometer: 31_340}]
    expect(odometerLine(entries).between('2025-12-31', '2026-01-05')).toBe(km)
  })

  it('counts the recorded drives of the first day also when the odometer was typed after them', () => {
    const entries = [typed(31_250), typed(31_290), {ngay: '2026-01-05', odometer: 31_340}]
    const recordedBy = (day: number) => (day < dayNumber('2026-01-01') ? 0 : 41)
    expect(odometerLine(entries, {recordedBy}).driven).toBe(90)
  })

  it('goes on for a month at most, and not at all at rest', () => {
    const readings = [
      {ngay: '2025-01-01', odometer: 1000},
      {ngay: '2025-01-11', odometer: 1600},
    ]
    expect(odometerLine(readings).at('2026-01-11')).toBe(3400)
    expect(odometerLine(readings, {isResting: true}).at('2026-01-11')).toBe(1600)
  })

  it('knows no pace from less than a week, and nothing from no reading', () => {
    const short = odometerLine([
      {ngay: '2026-01-01', odometer: 1000},
      {ngay: '2026-01-06', odometer: 1500},
    ])
    expect(short.pace).toBeNull()
    expect(short.at('2026-02-01')).toBe(1500)
    expect(odometerLine([]).at('2026-02-01')).toBeNull()
  })
})

it.each([
  ['2026-03-11', 50_500, undefined],
  ['2026-03-11', 49_000, 'lower'],
  ['2026-03-09', 50_100, 'higher'],
  ['2026-03-11', 52_000, 'very long way'],
  // One of two on the same day must be a slip.
  ['2026-03-10', 52_000, 'very long way'],
])('doubts on %s a reading of %i: %s', (ngay, odometer, doubt) => {
  const others = [
    {ngay: '2026-03-10', odometer: 5_000_000},
    {ngay: '2026-03-10', odometer: 50_000},
    {ngay: '2026-03-08', odometer: 49_900},
  ]
  const entered = {ngay, odometer}
  const text = judge([...others, entered]).doubts.get(entered)?.en
  expect(text).toEqual(doubt && expect.stringContaining(doubt))
})

it.each([5004, 54_000])('doubts %i, and not what corrects it on the same day', slip => {
  const log = [
    {ngay: '2026-03-05', odometer: 50_000},
    {ngay: '2026-03-10', odometer: slip},
    {ngay: '2026-03-10', odometer: 50_040},
  ]
  expect([...judge(log).doubts.keys()]).toEqual([log[1]])
})

describe('a reading that doesn’t fit', () => {
  type Read = [ngay: string, odometer: number, is_refuel?: number]
  const line = (...read: Read[]) => {
    const {counted, replaced} = judge(
      read.map(([ngay, odometer, is_refuel]) => ({ngay, odometer, is_refuel})),
    )
    const {current, driven} = odometerLine(counted, {replaced})
    return [current, driven]
  }
  const known: Read[] = [
    ['2026-01-01', 150_000],
    ['2026-01-11', 151_000],
  ]
  const weekly = [0, 500, 1000, 1500, 2000].map(
    (km, week): Read => [`2026-01-${String(1 + week * 7).padStart(2, '0')}`, 40_000 + km, 1],
  )

  it.each([
    ['counts nowhere', [['2026-01-15', 15_110]], 151_000, 1000],
    [
      'nor when the next one fits',
      [
        ['2026-01-15', 15_110],
        ['2026-01-21', 151_400],
      ],
      151_400,
      1400,
    ],
    [
      'is right when another bears it out, and the one before was the slip',
      [
        ['2026-01-15', 151_900],
        ['2026-01-18', 151_300],
        ['2026-01-21', 151_400],
      ],
      151_400,
      1400,
    ],
    [
      'or the odometer was replaced',
      [
        ['2026-02-01', 50],
        ['2026-02-11', 450],
      ],
      450,
      1400,
    ],
    [
      'also by one that had counted more',
      [
        ['2026-02-01', 300_000],
        ['2026-02-11', 300_400],
      ],
      300_400,
      1400,
    ],
    [
      'is an old bill, also one of several that were entered with the same later day',
      [
        ['2026-01-15', 149_200, 1],
        ['2026-01-15', 149_700, 1],
      ],
      151_000,
      1000,
    ],
    [
      'or on several days, once another carries on the line above them',
      [
        ['2026-01-15', 149_500, 1],
        ['2026-01-16', 149_950, 1],
        ['2026-01-17', 151_400, 1],
      ],
      151_400,
      1400,
    ],
  ] as [string, Read[], number, number][])('%s', (_, read, current, driven) => {
    expect(line(...known, ...read)).toEqual([current, driven])
  })

  it('is also one much further on than from any refuel to the next', () => {
    expect(line(...weekly, ['2026-02-05', 44_000])).toEqual([42_000, 2000])
    expect(line(...weekly, ['2026-02-05', 42_900])).toEqual([42_900, 2900])
    expect(line(...weekly, ['2026-02-05', 44_000], ['2026-02-12', 44_500])).toEqual([44_500, 4500])
    // Three weeks without an entry, at the same pace.
    expect(line(...weekly, ['2026-02-19', 43_500])).toEqual([43_500, 3500])
    expect(line(...weekly, ['2026-02-19', 48_500])).toEqual([42_000, 2000])
  })

  // 196 km a day may be true, unless a phone that is there on many rides recorded 30.
  it.each([
    [0, 0],
    [1800, 1],
    [9000, 0],
  ])('is also one far on, though a phone recorded only %i km since', (recorded, doubted) => {
    const [last, next] = [
      {ngay: '2026-01-01', odometer: 42_000, recorded: 500},
      {ngay: '2026-03-02', odometer: 53_800, recorded: 500 + recorded},
    ]
    expect(judge([last, next]).doubts.size).toBe(doubted)
  })

  it('may be the first of a new instrument also where the old one hadn’t come far', () => {
    const isNew: Read[] = [
      ['2026-01-01', 8000],
      ['2026-03-02', 0],
      ['2026-03-22', 600],
      ['2026-04-20', 1500],
    ]
    expect(line(...isNew)).toEqual([1500, 1500])
    const isSlip: Read[] = [
      ['2026-01-01', 9000],
      ['2026-01-05', 950],
      ['2026-01-12', 1100],
    ]
    expect(line(...isSlip)).toEqual([1100, 150])
  })

  it('is also the first one without one of its digits, as soon as two others agree', () => {
    const first: Read[] = [
      ['2026-01-01', 4000],
      ['2026-01-29', 40_560],
    ]
    expect(line(...first)).toEqual([4000, 0])
    expect(line(...first, ['2026-02-26', 41_120])).toEqual([41_120, 560])
  })

  it('is also an old bill without one of its digits, but no right one beside it', () => {
    const bills: Read[] = [
      ['2025-07-01', 3151],
      ['2025-04-01', 28_500],
      ['2025-10-01', 35_000],
    ]
    expect(line(...weekly, ...bills)).toEqual([42_000, 13_500])
  })

  it('isn’t borne out by the same slip, made once more', () => {
    const right: Read[] = [
      ['2026-02-12', 43_000, 1],
      ['2026-02-19', 43_500, 1],
    ]
    const slips: Read[] = [
      ['2026-02-05', 52_500, 1],
      ['2026-02-26', 54_000, 1],
    ]
    expect(line(...weekly, slips[0] as Read, ...right, slips[1] as Read)).toEqual([43_500, 3500])
  })
})

describe('the readings that count', () => {
  const weekly = Array.from({length: 20}, (_, week) => ({
    ngay: new Date(Date.UTC(2026, 0, 1 + week * 7)).toISOString().slice(0, 10),
    odometer: 40_000 + 450 * week,
    is_refuel: 1,
    is_typed: 0,
  }))

  it('are the same in whatever order they were entered', () => {
    const slips = new Map([
      [4, 4180],
      [5, 24_250],
      [11, 49_450],
      [15, 467_500],
    ])
    const log = weekly.map((one, week) => ({...one, odometer: slips.get(week) ?? one.odometer}))
    const right = log.filter((_, week) => !slips.has(week))
    const {between} = randomFrom(1)
    for (let time = 0; time < 20; time++) {
      const places = new Map(log.map(one => [one, between(0, 1)]))
      const mixed = log.toSorted((a, b) => (places.get(a) ?? 0) - (places.get(b) ?? 0))
      const {counted, doubts, replaced} = judge(mixed)
      expect([counted, doubts.size, replaced.size]).toEqual([right, slips.size, 0])
    }
  })

  // 300 km to the family every other Sunday, and fuel on Saturdays.
  it('are also those of long trips, for whoever reads the odometer every evening too', () => {
    let odometer = 20_000
    const log = Array.from({length: 84}, (_, day) => {
      const ngay = new Date(Date.UTC(2026, 2, 15 + day)).toISOString().slice(0, 10)
      odometer += day % 14 === 0 ? 300 : 20
      const atPump = {ngay, odometer, is_refuel: 1, is_typed: 0}
      return [...(day % 7 === 6 ? [atPump] : []), {ngay, odometer: odometer + 3, is_typed: 1}]
    })
    for (let days = 1; days <= log.length; days++) {
      expect(judge(log.slice(0, days).flat()).doubts.size).toBe(0)
    }
  })
})

it('doubts no day that is a little longer, of whoever refuels twice on each', () => {
  const log = [95, 95, 95, 95, 95, 115, 95, 95, 100, 100, 80, 80].map((_, index, ways) => ({
    ngay: `2026-03-0${1 + Math.floor(index / 2)}`,
    odometer: 12_000 + sum(ways.slice(0, index + 1)),
    is_refuel: 1,
  }))
  const doubted = log.flatMap((_, index) => [...judge(log.slice(0, index + 1)).doubts.keys()])
  expect(doubted).toEqual([])
})

it.each([
  [
    'corrects a rough first figure',
    [
      [1, 45_000, 0],
      [1, 44_380, 0],
    ],
  ],
  [
    'corrects a slip of its day',
    [
      [1, 30_000, 0],
      [15, 30_600, 600],
      [25, 32_000, 1000],
      [25, 31_000, 1000],
    ],
  ],
  [
    'comes after a slip of its day that was too low',
    [
      [1, 30_000, 0],
      [15, 30_600, 600],
      [25, 30_600, 1000],
      [25, 31_000, 1000],
    ],
  ],
  [
    'comes since no phone records any more',
    [
      [1, 30_000, 0],
      [20, 32_000, 2000],
      [28, 32_400, 2000],
    ],
  ],
])('doubts no reading that %s', (_, readings) => {
  const log = readings.map(([day = 0, odometer = 0, recorded]) => ({
    ngay: `2026-03-${String(day).padStart(2, '0')}`,
    odometer,
    recorded,
    is_typed: 1,
  }))
  expect([...judge(log).doubts.keys()]).not.toContain(log.at(-1))
})

it('doubts no later reading of a new instrument where no phone records', () => {
  const log = [
    {ngay: '2026-01-01', odometer: 60_000, recorded: 0},
    {ngay: '2026-01-11', odometer: 5, recorded: 0},
    {ngay: '2026-01-16', odometer: 205, recorded: 0},
    {ngay: '2026-02-10', odometer: 900, recorded: 0},
  ]
  expect(judge(log).doubts.size).toBe(0)
})

describe('automatic readings', () => {
  const last = {ngay: '2026-03-10', odometer: 1000, entered_at: '2026-03-10T03:00:00Z'}
  const drive = (by: Drive['by'], from: string, to: string, km: number, odometer?: number) => ({
    by,
    started_at: `2026-03-${from}:00Z`,
    ended_at: `2026-03-${to}:00Z`,
    km,
    odometer: odometer ?? null,
  })
  const zone = 'Asia/Ho_Chi_Minh'
  const automatic = (entered: Entered[], drives: Drive[], replaced?: Set<string>) =>
    courseOf(entered, recordedOn(drives, zone), zone, replaced).automatic()
  const carriedOn = (drives: Drive[], reading: typeof last | null = last) =>
    automatic(reading ? [reading] : [], drives).map(
      ({ngay, odometer, by}) => `${ngay.slice(8)} ${odometer} ${by}`,
    )

  it('add up, one a day of the vehicle, from drives begun after the last entry', () => {
    const drives = [
      drive('GPS', '10T01:00', '10T02:00', 50),
      drive('GPS', '10T04:00', '10T05:00', 10.4),
      drive('GPS', '11T01:00', '11T02:00', 20.4),
      // After midnight where the vehicle is.
      drive('GPS', '11T17:30', '11T18:00', 5),
    ]
    expect(carriedOn(drives)).toEqual(['10 1010 GPS', '11 1031 GPS', '12 1036 GPS'])
  })

  it('count from the day after one that was entered late', () => {
    const late = {...last, ngay: '2026-03-08'}
    const drives = [
      drive('GPS', '08T09:00', '08T10:00', 50),
      drive('GPS', '09T09:00', '09T10:00', 7),
    ]
    expect(carriedOn(drives, late)).toEqual(['09 1007 GPS'])
  })

  it('count a drive once that phone and adapter both recorded', () => {
    const drives = [
      drive('OBD2', '11T01:00', '11T03:00', 41),
      drive('GPS', '11T01:05', '11T01:50', 18),
      drive('GPS', '11T02:00', '11T02:55', 20),
    ]
    expect(carriedOn(drives)).toEqual(['11 1041 OBD2'])
  })

  it('count the drive of two phones once, and what only one of them saw besides', () => {
    const drives = [
      drive('GPS', '11T01:00', '11T02:00', 60),
      drive('GPS', '11T01:01', '11T02:00', 59),
      drive('GPS', '11T01:30', '11T02:30', 40),
    ]
    expect(carriedOn(drives)).toEqual(['11 1080 GPS'])
  })

  it.each([13, 16, 20])('count both ways of which an adapter measured %i km as one', km => {
    const drives = [
      {...drive('OBD2', '11T01:00', '11T02:05', km), standing_seconds: 900},
      drive('GPS', '11T01:00', '11T01:25', 10),
      drive('GPS', '11T01:40', '11T02:05', 10),
    ]
    expect(carriedOn(drives)[0]).toContain('11 1020')
  })

  it('count the rest of a drive on which the car was heard only at first', () => {
    const drives = [
      drive('OBD2', '11T01:00', '11T01:25', 10, 1010),
      drive('GPS', '11T01:00', '11T01:50', 20),
    ]
    expect(carriedOn(drives)).toEqual(['11 1020 OBD2'])
  })

  it('share out what no phone recorded over all days until the next reading', () => {
    const drives = [
      drive('GPS', '11T01:00', '11T02:00', 30),
      drive('GPS', '19T01:00', '19T02:00', 30),
    ]
    const next = {ngay: '2026-03-20', odometer: 2000, entered_at: '2026-03-20T03:00:00Z'}
    expect(automatic([last, next], drives)).toMatchObject([
      {ngay: '2026-03-11', odometer: 1120},
      {ngay: '2026-03-19', odometer: 1902},
    ])
  })

  it('believe the car, also against what GPS had added up', () => {
    const drives = [
      drive('OBD2', '11T01:00', '11T02:00', 10, 1010),
      drive('GPS', '12T01:00', '12T02:00', 30),
      drive('OBD2', '13T01:00', '13T02:00', 10, 1020),
      drive('GPS', '14T01:00', '14T02:00', 10),
    ]
    const days = ['11 1010 OBD2', '12 1018 GPS', '13 1020 OBD2', '14 1030 GPS']
    expect(carriedOn(drives)).toEqual(days)
    expect(carriedOn(drives, null)).toEqual(days)
  })

  it.each([
    ['began elsewhere', (km: number) => km + 180, 1190],
    ['counts miles', (km: number) => km / 1.609, 1090],
    ['counts more than km', (km: number) => km * 1.609, 1090],
    ['is stuck', () => 65_535, 1090],
  ])('go on from what people read where the car’s own odometer %s', (_, told, last) => {
    // Nobody recorded the 100 km before the last one.
    const drives = [1030, 1060, 1190].map((km, index) => {
      const day = 11 + index
      return drive('OBD2', `${day}T01:00`, `${day}T02:00`, 30, Math.floor(told(km)))
    })
    expect(carriedOn(drives)).toEqual(['11 1030 OBD2', '12 1060 OBD2', `13 ${last} OBD2`])
  })

  it('are bounded by what somebody read later, but not by a new instrument', () => {
    const next = {ngay: '2026-03-13', odometer: 1020, entered_at: '2026-03-13T03:00:00Z'}
    const days = (replaced?: Set<string>) =>
      automatic([last, next], [drive('GPS', '11T01:00', '11T02:00', 30)], replaced)
    expect(days()).toMatchObject([{ngay: '2026-03-11', odometer: 1020}])
    expect(days(new Set(['2026-03-13']))).toMatchObject([{odometer: 1030}])
  })
})
