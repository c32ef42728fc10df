import dayjs from 'dayjs'
import {extractOdo} from '@/recognition/odometerPhoto'
import {extractReceiptData} from '@/recognition/receipt'
import {extractCavet} from '@/recognition/registration'
import {simulatedPhone} from '../simulated/phone'
import {pictures} from '.'

const {permissions, system} = simulatedPhone

/** The text that the app reads from a chosen picture, after making it smaller. */
async function textOf(id: string) {
  system.prepare(id)
  const picture = await pictures.pick({quality: 1})
  return pictures.readText(
    await pictures.reencode(picture?.uri ?? '', {width: 1600, quality: 0.92}),
  )
}

it('offers pictures that the app can read in spite of misread letters', async () => {
  expect(extractOdo(await textOf('odometer'))).toBe('102345')
  expect(extractReceiptData(await textOf('receipt'))).toMatchObject({
    tongTien: '595161',
    soLit: '25.38',
    ngayHd: dayjs().subtract(1, 'day').format('YYYY-MM-DD'),
  })
  const registration = (await textOf('registration')).map(({text}) => text).join('\n')
  expect(extractCavet(registration)).toMatchObject({rejected: false, fieldsFound: 6})
  const motorbike = (await textOf('motorbike')).map(({text}) => text).join('\n')
  expect(extractCavet(motorbike).rejected).toBe(true)
})

it('takes no picture when the user refuses the camera, and none when the user backs out', async () => {
  permissions.reply('refuse')
  await expect(pictures.take({quality: 1})).rejects.toThrow()
  permissions.reply('allow')
  system.prepare(null)
  expect(await pictures.take({quality: 1})).toBeNull()
})
