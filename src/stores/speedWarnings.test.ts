import {kv} from '@/platform/stores'
import {useSpeedLimitDisplayStore} from './speedWarnings'

const KEY = 'speed_limit_display_prefs_v1'
const usual = {position: 'right', size: 'medium', voiceMuted: false}
const store = useSpeedLimitDisplayStore

beforeEach(() => store.setState(store.getInitialState()))

it.each([
  ['{"position":"top","size":"large","voiceMuted":"true"}', {...usual, size: 'large'}],
  [
    '{"position":"left","size":"toString","voiceMuted":true}',
    {...usual, position: 'left', voiceMuted: true},
  ],
  ['null', usual],
  ['{"position":', usual],
])('takes what it can of the saved %s', async (text, loaded) => {
  await kv.set(KEY, text)
  await store.getState().loadSaved()
  expect(store.getState()).toMatchObject(loaded)
})

it('saves all preferences with each change', async () => {
  store.getState().setVoiceMuted(true)
  store.getState().setSize('small')
  store.setState(store.getInitialState())
  await store.getState().loadSaved()
  expect(JSON.parse((await kv.get(KEY)) ?? '')).toEqual({...usual, size: 'small', voiceMuted: true})
  expect(store.getState()).toMatchObject({size: 'small', voiceMuted: true})
})
