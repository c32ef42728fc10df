import {simulatedPhone} from '@/platform/simulated/phone'
import {openScreen, press, reply} from '../../../test/screens'
import {answering} from '../../../test/server'
import {LoginScreen} from './LoginScreen'

const {network, operations, system} = simulatedPhone
const server = answering()

afterEach(() => {
  network.setReachability('online')
  operations.heal()
})

it.each([
  [
    'nobody answers',
    'Lỗi kết nối mạng, vui lòng kiểm tra lại',
    () => network.setReachability('offline'),
  ],
  [
    'the server is broken',
    'Không đăng nhập được bằng Google',
    () => server.answer({'post /auth/google': {status: 500, data: {}}}),
  ],
  [
    'the server refuses, in its own words',
    'Tài khoản bị khoá',
    () => server.answer({'post /auth/google': {status: 403, data: {message: 'Tài khoản bị khoá'}}}),
  ],
  [
    'the phone lacks something, in its own words',
    'Play services are missing',
    () => operations.fail('google.signIn', {error: new Error('Play services are missing')}),
  ],
])('says that %s', async (_, words, happen) => {
  happen()
  await openScreen({Login: LoginScreen}, 'Login')
  system.prepare('demo@example.com')
  await press(/Google/)
  await reply(words)
})
