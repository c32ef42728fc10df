import {createLogger, setLogGroupEnabled} from '.'

it('prints errors always, and the rest of a group while somebody wants it', () => {
  const printed: unknown[][] = []
  for (const channel of ['warn', 'error'] as const)
    jest.spyOn(console, channel).mockImplementation((...line) => printed.push(line))
  const log = createLogger('sync')
  const speak = () => {
    log.warn('full')
    log.error('lost')
  }
  speak()
  setLogGroupEnabled('sync', true)
  speak()
  setLogGroupEnabled('sync', false)
  speak()
  const [full, lost] = [
    ['[obd:sync]', 'full'],
    ['[obd:sync]', 'lost'],
  ]
  expect(printed).toEqual([lost, full, lost, lost])
})
