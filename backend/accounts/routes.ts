import type {Backend} from '../backend'
import {wrongField} from '../http/refusal'
import {filled, oneOf, record, text} from '../http/schema'
import {accountOf, userOf} from './account'
import {deleteAccount} from './deletion'
import {endSession} from './sessions'

export function accountRoutes({api, store}: Backend) {
  api.get('/auth/me', request => ({data: userOf(store, request.session.account_id)}))

  api.post('/auth/logout', request => {
    endSession(store, request.session)
    return {data: null}
  })

  const pushToken = record({expo_push_token: filled(), device_id: filled(200)})
  api.post('/auth/push-token', {schema: {body: pushToken}}, request => {
    const token = request.body.expo_push_token
    store.transaction(() => {
      // A phone that changed hands must not get the last account's messages.
      store.run('update sessions set push_token = null where push_token = ?', token)
      store.update('sessions', request.session.id, {push_token: token})
    })
    return {data: null}
  })

  const profile = record(
    {name: filled(100), phone: text(30), quoc_gia: filled(100), dia_chi: text(300)},
    {tinh: text(100), phuong_xa: text(100)},
  )
  api.put('/profile', {schema: {body: profile}}, request => {
    const {name, phone, quoc_gia, dia_chi, tinh, phuong_xa} = request.body
    if (!/^[+\d]?[\d\s().-]*$/.test(phone)) throw notAPhone()
    const address = {quoc_gia, tinh: tinh ?? null, phuong_xa: phuong_xa ?? null, dia_chi}
    store.update('accounts', request.session.account_id, {name, phone, ...address})
    return {data: userOf(store, request.session.account_id)}
  })

  api.delete('/profile', {schema: {body: record({confirm_email: text()})}}, request => {
    const {id, email} = accountOf(store, request.session.account_id)
    const typed = request.body.confirm_email.trim().toLowerCase()
    if (typed !== email?.toLowerCase()) throw notTheEmail()
    deleteAccount(store, id)
    return {data: null}
  })

  const locale = record({locale: oneOf('vi', 'en', 'ja')})
  api.put('/profile/locale', {schema: {body: locale}}, request => {
    store.update('accounts', request.session.account_id, {locale: request.body.locale})
    return {data: null}
  })

  const units = record(
    {},
    {
      distance_unit: oneOf('km', 'mi'),
      volume_unit: oneOf('L', 'gal_us', 'gal_uk'),
      consumption_unit: oneOf('l_per_100km', 'km_per_l', 'mpg_us', 'mpg_uk'),
    },
  )
  api.put('/profile/units', {schema: {body: units}}, request => {
    store.update('accounts', request.session.account_id, request.body)
    return {data: userOf(store, request.session.account_id)}
  })
}

const notAPhone = () =>
  wrongField('phone', {
    vi: 'Số điện thoại không hợp lệ.',
    en: 'This is not a phone number.',
    ja: '電話番号が正しくありません。',
  })

const notTheEmail = () =>
  wrongField('confirm_email', {
    vi: 'Email không khớp với tài khoản.',
    en: 'This isn’t the email of your account.',
    ja: 'アカウントのメールアドレスと一致しません。',
  })
