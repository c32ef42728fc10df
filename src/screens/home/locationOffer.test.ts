import {simulatedPhone} from '@/platform/simulated/phone'
import {allowLocation} from './locationOffer'

const {permissions} = simulatedPhone

it('takes one no for an answer, and may ask again another day', async () => {
  permissions.set('location', 'unasked')
  permissions.reply('refuse')
  await allowLocation()
  expect(await permissions.get('location')).toMatchObject({granted: false, canAskAgain: true})
})
