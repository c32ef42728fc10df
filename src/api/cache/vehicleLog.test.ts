import {answering, ok} from '../../../test/server'
import {addRefuel} from '../refuels'

const server = answering()

it('finds an older entry whose answer was lost on a later page of its log, and adds it once', async () => {
  const newer = {id: 9, vehicle_id: 7, ngay: '2026-06-02', tong_tien: 500_000}
  const sent = {vehicle_id: 7, ngay: '2026-05-20', tong_tien: 500_000}
  server.answer({
    'post /refuels': {status: 500},
    'get /refuels': ({params}) =>
      params.page === 1
        ? ok({data: [newer], next_page_url: '?page=2'})
        : ok({data: [{...sent, id: 4}], next_page_url: null}),
  })
  await expect(addRefuel(sent)).rejects.toThrow()
  expect((await addRefuel(sent)).data.id).toBe(4)
  expect(server.asked('post /refuels')).toHaveLength(1)
})
