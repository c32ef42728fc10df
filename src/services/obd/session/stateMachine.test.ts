import {createSessionStateMachine, type SessionState} from './stateMachine'

it('follows a session from its link to its end, and ignores what can not be', () => {
  const machine = createSessionStateMachine()
  const told: SessionState[] = []
  machine.subscribe(state => told.push(state))
  machine.setDriving()
  expect(machine.getState()).toBe('DISCONNECTED')
  machine.setConnecting()
  machine.setConnected()
  machine.setElmReady()
  machine.setStopped()
  machine.setDriving()
  machine.setDriving()
  machine.setStopped()
  machine.setEngineIdle()
  machine.setDisconnected()
  const way = ['CONNECTING', 'CONNECTED', 'ELM_READY', 'DRIVING', 'STOPPED', 'DISCONNECTED']
  expect(told).toEqual(way)
  expect(machine.getHistory().map(({state}) => state)).toEqual(way)
})

it('remembers the last 200 moves, and forgets them without leaving its state', () => {
  const machine = createSessionStateMachine()
  for (let attempt = 0; attempt < 101; attempt++) {
    machine.setConnecting()
    machine.setDisconnected()
  }
  machine.setConnecting()
  const history = machine.getHistory()
  expect(history).toHaveLength(200)
  expect(history.at(-1)?.state).toBe('CONNECTING')
  history.length = 0
  expect(machine.getHistory()).toHaveLength(200)
  machine.clearHistory()
  expect(machine.getHistory()).toEqual([])
  expect(machine.getState()).toBe('CONNECTING')
  machine.reset()
  expect(machine.getState()).toBe('DISCONNECTED')
})
