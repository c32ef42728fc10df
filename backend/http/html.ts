import type {FastifyReply} from 'fastify'
import type {Language} from './language'

/** Text that has been escaped. */
class Html {
  constructor(readonly text: string) {}
}

type Part = string | number | null | false | Html | Html[]

/** A template for a piece of a page. It escapes the values put into it, except for other pieces. */
export const html = (texts: TemplateStringsArray, ...parts: Part[]) =>
  new Html(String.raw({raw: texts}, ...parts.map(written)))

function written(part: Part): string {
  if (part === null || part === false) return ''
  if (Array.isArray(part)) return part.map(written).join('')
  return part instanceof Html ? part.text : String(part).replace(/[&<>"']/g, escaped)
}

const escaped = (letter: string) => `&#${letter.charCodeAt(0)};`

type Page = {language: Language; title: string; content: Html}

/** Sends a page that may load nothing and run no script. */
export const sendPage = (reply: FastifyReply, {language, title, content}: Page) =>
  reply
    .type('text/html; charset=utf-8')
    .header('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'")
    .send(
      html`<!doctype html>
<html lang="${language}">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>${style}</style>
<h1>${title}</h1>
${content}
</html>`.text,
    )

const style = new Html(`
:root { color-scheme: light dark }
body { max-width: 40rem; margin: auto; padding: 2rem 1rem; font: 1.05rem/1.5 system-ui, sans-serif; overflow-wrap: anywhere }
h1 { margin: 0; font-size: 1.7rem; line-height: 1.25 }
h2 { margin: 2rem 0 0; font-size: 1.2rem }
dl { display: grid; grid-template-columns: repeat(auto-fit, minmax(9rem, 1fr)); gap: 1rem }
dt, small { font-size: .85rem; opacity: .75 }
dd { margin: 0; font-weight: 600 }
ol { margin: 0; padding: 0; list-style: none }
li { display: grid; grid-template-columns: 1fr auto; column-gap: 1rem; padding: .7rem 0; border-bottom: 1px solid #8885; break-inside: avoid }
li small { grid-column: 1 / 3 }
b { white-space: nowrap }
@media print { body { max-width: none; padding: 0; font-size: 11pt } }
`)
