import {aBackend} from '../testing'
import {commentOf, readReceipt} from './receipts'

/** A picture with something before its comment. */
function jpeg(comment: string) {
  const text = Buffer.from(comment)
  const length = Buffer.alloc(2)
  length.writeUInt16BE(text.length + 2)
  const begin = Buffer.from('ffd8ffe000040000fffe', 'hex')
  return Buffer.concat([begin, length, text, Buffer.from('ffda', 'hex')])
}

it.each([
  [
    'GARA MINH PHÁT\nNgày: 9/03/2026\nHạng mục: Thay nhớt\nCông: 150.000\nTổng: 1.050.000 đ',
    {tong_tien: 1_050_000, currency: 'VND', ngay: '2026-03-09', hang_muc: 'Thay nhớt'},
  ],
  ['Total $12,500.00', {tong_tien: 12_500, currency: null, ngay: null, hang_muc: null}],
  ['', {tong_tien: null, currency: 'VND', ngay: null, hang_muc: null}],
])('reads the receipt %j', (text, found) => {
  expect(readReceipt(commentOf(jpeg(text)))).toEqual(found)
})

it('finds nothing in a picture without text, whole or cut off', () => {
  for (const bytes of ['', 'ffd8', 'ffd8fffe0009', 'ffd8ffda0004fffe', '89504e470d0a1a0a']) {
    expect(readReceipt(commentOf(Buffer.from(bytes, 'hex'))).tong_tien).toBeNull()
  }
})

it('says what to ask at the garage, and what was paid there last', async () => {
  const backend = await aBackend('demo')
  const demo = await backend.signIn('demo@example.com')
  type Guide = {
    topics: {questions: string[]}[]
    /** The last service of each type. */
    last_by_loai: object
  }
  const guide = async (query = ''): Promise<Guide> =>
    (await demo.get(`/services/guide${query}`, {'accept-language': 'en'})).body.data
  const [petrol, electric] = [await guide(), await guide('?vehicle=2')]
  expect(petrol.topics).toHaveLength(5)
  expect(petrol.last_by_loai).toMatchObject({lop: {chi_phi: 350_000, ngay: '2026-01-29'}})
  expect(JSON.stringify(petrol.topics)).toContain('Which oil')
  expect(JSON.stringify(electric.topics)).not.toContain('Which oil')

  const form = demo.form({}, {anh: jpeg('Tổng: 970.000')})
  const read = await backend.send('POST', '/services/receipt-ocr', form)
  expect(read.body.data.tong_tien).toBe(970_000)
  await backend.close()
})
