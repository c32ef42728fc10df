import {createPhoneClock} from './clock'

it('lets the phone believe that it is night, and puts its clock right again', () => {
  const clock = createPhoneClock()
  const before = new Date()
  clock.setToNight()
  clock.setToNight()
  expect(new Date().getHours()).toBe(1)
  expect(new Date(Date.now()).getHours()).toBe(1)
  expect(Date.now()).toBeGreaterThanOrEqual(before.getTime())
  expect(new Date(before)).toEqual(before)
  expect(before).toBeInstanceOf(Date)
  clock.setRight()
  expect(Date.now() - before.getTime()).toBeLessThan(60_000)
})
