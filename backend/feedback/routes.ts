import type {Backend} from '../backend'
import {wrongField} from '../http/refusal'
import {filled, integer, oneOf, record} from '../http/schema'

const SHORTEST = 10
const LONGEST = 2000

export function feedbackRoutes({api, store, now}: Backend) {
  const body = record(
    {loai: oneOf('loi', 'y_tuong', 'khac'), noi_dung: filled(100_000)},
    {rating: integer({minimum: 1, maximum: 5})},
  )
  api.post('/feedback', {schema: {body}}, (request, reply) => {
    const {loai, noi_dung, rating} = request.body
    const text = noi_dung.trim()
    if (text.length < SHORTEST || text.length > LONGEST) {
      throw wrongField('noi_dung', {
        vi: `Nội dung cần từ ${SHORTEST} đến ${LONGEST} ký tự.`,
        en: `The message needs ${SHORTEST} to ${LONGEST} characters.`,
        ja: `内容は${SHORTEST}～${LONGEST}文字で入力してください。`,
      })
    }
    // The same text again is a repeated send whose first answer was lost.
    store.insertOnce('feedback', {
      account_id: request.session.account_id,
      loai,
      noi_dung: text,
      rating,
      sent_at: now().toISOString(),
    })
    return reply.code(201).send({data: null})
  })
}
