import {detectDrivingEvents} from '@/services/drivingScore/drivingScore'
import {createDrive, type DriverName, driveAt, metresBetween, STREETS} from '.'

const HOUR = 3600

it('joins its streets to one round', () => {
  STREETS.forEach((street, index) => {
    const next = STREETS[(index + 1) % STREETS.length]
    expect(street.points.at(-1)).toEqual(next?.points[0])
  })
})

it('tells one story: position, distance and speed agree through more than two rounds', () => {
  let fastest = 0
  for (let second = 0; second < HOUR; second++) {
    const before = driveAt(second)
    const after = driveAt(second + 1)
    const driven = (after.distanceKm - before.distanceKm) * 1000
    const moved = metresBetween(
      [before.latitude, before.longitude],
      [after.latitude, after.longitude],
    )
    const meanSpeed = (before.speedKmh + after.speedKmh) / 7.2
    expect(Math.abs(driven - meanSpeed)).toBeLessThan(0.8)
    expect(driven - moved).toBeGreaterThan(-0.1)
    expect(driven - moved).toBeLessThan(2)
    expect(Math.abs(after.speedKmh - before.speedKmh)).toBeLessThan(7)
    expect(after.rpm).toBeGreaterThan(700)
    expect(after.rpm).toBeLessThan(4000)
    fastest = Math.max(fastest, after.speedKmh)
  }
  expect(fastest).toBeGreaterThan(55)
  expect(driveAt(HOUR).distanceKm).toBeGreaterThan(20)
})

it('goes on from where it is when its time runs faster', () => {
  let now = 0
  const drive = createDrive(() => now)
  now = 60_000
  const {distanceKm} = drive.state()
  drive.setPace(10)
  expect(drive.state().distanceKm).toBeCloseTo(distanceKm, 6)
  now += 1000
  expect(drive.state().seconds).toBeCloseTo(70, 6)
  drive.restart(5)
  expect(drive.state().seconds).toBeCloseTo(5, 6)
})

it('stands still where a round ends', () => {
  let now = 0
  const drive = createDrive(() => now)
  now = 950_000
  drive.setDriver('waits')
  now += HOUR * 1000
  expect(drive.state()).toMatchObject({speedKmh: 0, distanceKm: expect.closeTo(10, 0)})
})

it('never jumps when another driver takes the wheel, and knows where it was', () => {
  let now = 0
  const drive = createDrive(() => now)
  const drivers: DriverName[] = ['brakesHard', 'waits', 'startsHard', 'calm', 'waits', 'calm']
  let before = drive.state()
  for (const tenth of Array(12_000).keys()) {
    now = tenth * 100
    if (tenth % 470 === 0) drive.setDriver(drivers[(tenth / 470) % 6] ?? 'calm')
    const after = drive.state()
    const driven = (after.distanceKm - before.distanceKm) * 1000
    expect(Math.abs(driven - (before.speedKmh + after.speedKmh) / 72)).toBeLessThan(0.1)
    expect(Math.abs(after.speedKmh - before.speedKmh)).toBeLessThan(4)
    before = after
  }
  expect(drive.state(now / 1000 - 40)).toEqual(driveWith('brakesHard', 40))
  drive.restart(10)
  expect(drive.state().distanceKm).toBeLessThan(0.2)
})

function driveWith(driver: DriverName, seconds: number) {
  let now = 0
  const drive = createDrive(() => now)
  drive.setDriver(driver)
  now = seconds * 1000
  return drive.state()
}

it.each<[DriverName, string[]]>([
  ['calm', []],
  ['waits', []],
  ['brakesHard', ['harsh_brake']],
  ['startsHard', ['harsh_accel']],
])('shows to whoever looks every few seconds how it is driven: %s', (driver, types) => {
  for (const first of [20, 21, 22, 23]) {
    const looks = Array.from({length: 20}, (_, look) => first + look * 3.5)
    const samples = looks.map(at => ({ts: at * 1000, speedKmh: driveWith(driver, at).speedKmh}))
    const found = detectDrivingEvents(samples).map(({type}) => type)
    expect([...new Set(found)]).toEqual(types)
  }
})
