import type {FastifyError, FastifyReply, FastifyRequest} from 'fastify'
import {type Language, languageOf, type Text} from './language'

type Details = {
  errors?: Record<string, Text>
  code?: string
  /** More fields of the answer's body, beside its message. */
  facts?: Record<string, unknown>
}

/** An answer that says no, in words fit to be shown. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly text: Text,
    readonly details: Details = {},
  ) {
    super(text.en)
  }
}

export const missing = () =>
  new Refusal(404, {
    vi: 'Dữ liệu này không còn nữa, có thể đã bị xoá.',
    en: 'This no longer exists. It may have been deleted.',
    ja: 'このデータはもうありません。削除された可能性があります。',
  })

const invalid: Text = {
  vi: 'Vui lòng kiểm tra lại thông tin đã nhập.',
  en: 'Please check what you entered.',
  ja: '入力内容をご確認ください。',
}

/** A refusal of one field of the request. */
export const wrongField = (field: string, text: Text) =>
  new Refusal(422, text, {errors: {[field]: text}})

export const unreadable = (status = 400) =>
  new Refusal(status, {
    vi: 'Không đọc được yêu cầu.',
    en: 'The request could not be read.',
    ja: 'リクエストを読み取れませんでした。',
  })

const tooLarge: Text = {
  vi: 'Dữ liệu gửi lên quá lớn.',
  en: 'What you sent is too large.',
  ja: '送信データが大きすぎます。',
}
const broken: Text = {
  vi: 'Máy chủ gặp lỗi. Vui lòng thử lại.',
  en: 'Something went wrong on the server. Please try again.',
  ja: 'サーバーでエラーが発生しました。もう一度お試しください。',
}

export function answerError(
  error: FastifyError | Refusal,
  request: FastifyRequest,
  reply: FastifyReply,
) {
  const language = languageOf(request)
  const refusal = error instanceof Refusal ? error : refusalOf(error)
  if (refusal.status >= 500) console.error(request.method, request.routeOptions.url, error)
  const {errors, code, facts} = refusal.details
  return reply.code(refusal.status).send({
    message: refusal.text[language],
    ...(errors && {errors: inLanguage(errors, language)}),
    ...(code && {code}),
    ...facts,
  })
}

const inLanguage = (errors: Record<string, Text>, language: Language) =>
  Object.fromEntries(Object.entries(errors).map(([field, text]) => [field, [text[language]]]))

function refusalOf(error: FastifyError): Refusal {
  if (error.validationContext === 'params') return missing()
  if (error.validation?.some(isAboutAll)) return unreadable()
  if (error.validation) return new Refusal(422, invalid, {errors: fieldErrors(error.validation)})
  const status = error.statusCode ?? 500
  if (status === 413) return new Refusal(413, tooLarge)
  return status < 500 ? unreadable(status) : new Refusal(500, broken)
}

type Violation = NonNullable<FastifyError['validation']>[number]

/** The body isn't an object, so there is no field to name. */
const isAboutAll = ({keyword, instancePath}: Violation) => keyword === 'type' && !instancePath

function fieldErrors(violations: Violation[]) {
  const errors: Record<string, Text> = {}
  for (const violation of violations) {
    const field = violation.instancePath.split('/')[1] ?? String(violation.params.missingProperty)
    errors[field] ??= explain(violation)
  }
  return errors
}

function explain({keyword, params}: Violation): Text {
  const vi = figure(params.limit, 'vi')
  const en = figure(params.limit, 'en')
  const ja = figure(params.limit, 'ja')
  switch (keyword) {
    case 'required':
    case 'pattern':
      return {vi: 'Không được để trống.', en: 'This is required.', ja: '必須項目です。'}
    case 'minimum':
      return {
        vi: `Phải từ ${vi} trở lên.`,
        en: `Must be at least ${en}.`,
        ja: `${ja}以上にしてください。`,
      }
    case 'maximum':
      return {
        vi: `Không được quá ${vi}.`,
        en: `Must be at most ${en}.`,
        ja: `${ja}以下にしてください。`,
      }
    case 'maxLength':
      return {
        vi: `Tối đa ${vi} ký tự.`,
        en: `At most ${en} characters.`,
        ja: `${ja}文字以内にしてください。`,
      }
    default:
      return {
        vi: 'Giá trị không hợp lệ.',
        en: 'This value is not valid.',
        ja: '値が正しくありません。',
      }
  }
}

const figure = (limit: unknown, language: Language) => Number(limit).toLocaleString(language)
