import {randomBytes} from 'node:crypto'
import type {FastifyInstance} from 'fastify'
import type {Backend} from '../backend'
import {html, sendPage} from '../http/html'
import {languageOf, type Text} from '../http/language'
import {Refusal} from '../http/refusal'
import {byId, flag, record} from '../http/schema'
import type {Store} from '../store/store'
import {ownVehicle} from '../vehicles/queries'
import {closeNotebook, notebookLink} from './link'
import {notebookPage} from './page'

export function notebookRoutes({api, store}: Backend) {
  const body = record({enable: flag()})
  api.post('/vehicles/:id/share-token', {schema: {params: byId, body}}, request => {
    const {id, is_sold} = ownVehicle(store, request.session.account_id, request.params.id)
    if (request.body.enable) {
      if (is_sold) throw new Refusal(422, notYours)
      store.run(
        'insert into notebook_links (vehicle_id, token) values (?, ?) on conflict do nothing',
        id,
        randomBytes(16).toString('hex'),
      )
    } else {
      closeNotebook(store, id)
    }
    return {data: {share_url: notebookLink(store, id, request)}}
  })
}

/** The page behind a shared link, which needs no account. */
export function publicNotebookRoutes(app: FastifyInstance, store: Store, now: () => Date) {
  app.get<{Params: {token: string}}>('/s/:token', (request, reply) => {
    const language = languageOf(request)
    const shared = store.one<{id: number; account_id: number}>(
      `select id, account_id from notebook_links join vehicles on id = vehicle_id
       where token = ?`,
      request.params.token,
    )
    // No browser keeps a copy that outlives the link.
    reply.headers({'cache-control': 'no-store', 'x-robots-tag': 'noindex'})
    if (shared) {
      const vehicle = ownVehicle(store, shared.account_id, shared.id)
      return sendPage(reply, notebookPage(store, vehicle, language, now()))
    }
    return sendPage(reply.code(404), {
      language,
      title: gone[language],
      content: html`<p>${why[language]}</p>`,
    })
  })
}

const notYours: Text = {
  vi: 'Xe này đã bán nên không chia sẻ sổ tay được nữa.',
  en: 'This vehicle is sold, so its notebook can no longer be shared.',
  ja: 'この車両は売却済みのため、愛車手帳を共有できません。',
}
const gone: Text = {
  vi: 'Link này không hoạt động',
  en: 'This link doesn’t work',
  ja: 'このリンクは使えません',
}
const why: Text = {
  vi: 'Chủ xe đã tắt link, hoặc địa chỉ bị thiếu. Bạn hỏi lại người gửi nhé.',
  en: 'The owner has turned it off, or part of the address is missing. Ask whoever sent it to you.',
  ja: '所有者がリンクを無効にしたか、アドレスが途中で切れています。送った人に確認してください。',
}
