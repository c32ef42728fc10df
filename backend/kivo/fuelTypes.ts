import {inOneCase} from '@/recognition/phrases'
import type {Outcome} from './quoted'

const wordsOf = (text: string): string[] =>
  inOneCase(text).match(/e\d+|(?<!\d)9\d(?![\d.,]*k|\d)|(?!do\b)\p{Script=Latin}{2,}/gu) ?? []

/** The fuels that a text names, by as many words of their names as it holds: "95", "E5", "dầu". */
export function typesNamed(types: readonly Outcome[], text: string): readonly Outcome[] {
  const said = new Set(wordsOf(text))
  const isDiesel = /dầu|(?<!\w)dau\b|diesel|軽油|ディーゼル/.test(inOneCase(text))
  const ofDiesel = types.filter(({nhom}) => nhom === 'dau')
  // "Is diesel cheaper than 95?"
  if (isDiesel && [...said].some(word => /\d/.test(word)) && ofDiesel.length) {
    const others = types.filter(type => !ofDiesel.includes(type))
    return [...ofDiesel, ...typesNamed(others, [...said].filter(word => /\d/.test(word)).join(' '))]
  }
  // "Giá xăng dầu", "軽油とレギュラー"
  const isPetrol = /xăng|xang|petrol|gasoline|レギュラー|ハイオク|ガソリン/.test(inOneCase(text))
  const fitting = isDiesel && !isPetrol ? ofDiesel : types
  const named = ({ten}: Outcome) => wordsOf(ten).filter(word => said.has(word)).length
  const most = Math.max(...fitting.map(named))
  return fitting.filter(type => named(type) === most)
}
