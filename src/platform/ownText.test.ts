import {withOwnText} from './ownText'

it.each([
  [
    "Call to function 'TarquelBtPairing.connectClassic' has been rejected.\n→ Caused by: Chưa kết nối",
    'Chưa kết nối',
  ],
  ['The native module is gone', 'The native module is gone'],
])('rejects with the text of the module alone: %j', async (message, text) => {
  await expect(withOwnText(Promise.reject(new Error(message)))).rejects.toThrow(new Error(text))
  expect(await withOwnText(Promise.resolve('open'))).toBe('open')
})
