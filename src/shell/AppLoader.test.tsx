import {render, waitFor} from '@testing-library/react'
import type {User} from '@/api/account'
import {storedToken, storedUser} from '@/api/client/credentials'
import {kv} from '@/platform/stores'
import {answering} from '../../test/server'
import {AppLoader} from './AppLoader'
import './backgroundTasks'

const server = answering()

it('sends the drive that the end of the app cut short', async () => {
  await storedUser.set({id: 1} as User)
  await storedToken.set('t1')
  const drive = {vehicleId: 7, startedAt: 0, lastWriteAt: 600_000, summary: {samples: 200}}
  await kv.set('obd_session_checkpoint', JSON.stringify({...drive, account: 1}))
  render(<AppLoader>{null}</AppLoader>)
  await waitFor(() => expect(server.asked('post /obd2/sessions')).toHaveLength(1))
  expect(await kv.get('obd_session_checkpoint')).toBeNull()
})
