import type {FastifyInstance} from 'fastify'
import {html, sendPage} from '../http/html'
import {languageOf, type Text} from '../http/language'

type Page = {title: Text; text: Text}

const terms: Page = {
  title: {vi: 'Điều khoản sử dụng', en: 'Terms of use', ja: '利用規約'},
  text: {
    vi: 'Đây là máy chủ chạy trên máy của bạn để dùng thử. Mọi dữ liệu bạn nhập chỉ nằm trong tệp dữ liệu của máy này.',
    en: 'This server runs on your own machine, to try the app. Whatever you enter stays in its data file here.',
    ja: 'これはアプリを試すために、お使いのコンピューターで動いているサーバーです。入力した内容は、このコンピューターのデータファイルにのみ保存されます。',
  },
}
const privacy: Page = {
  title: {vi: 'Chính sách bảo mật', en: 'Privacy policy', ja: 'プライバシーポリシー'},
  text: {
    vi: 'Máy chủ này chỉ nhận kết nối từ chính máy của bạn và không gửi dữ liệu đi đâu. Xoá tệp dữ liệu là xoá mọi thứ.',
    en: 'This server answers only your own machine and sends nothing anywhere. Delete its data file, and all is gone.',
    ja: 'このサーバーはお使いのコンピューターからの接続だけを受け付け、データをどこにも送信しません。データファイルを削除すれば、すべて消去されます。',
  },
}

/** The pages of the service's website that the app links to. */
export function websiteRoutes(app: FastifyInstance) {
  for (const [path, {title, text}] of [
    ['/terms', terms],
    ['/privacy', privacy],
  ] as const) {
    app.get(path, (request, reply) => {
      const language = languageOf(request)
      return sendPage(reply, {
        language,
        title: title[language],
        content: html`<p>${text[language]}</p>`,
      })
    })
  }
}
