import {NUMBER_WORDS} from './numerals'
import {inOneCase, phrase} from './phrases'

/*
 * Vehicles that people speak of by name, whether they have one or not.
 */

/** Days, times and owners, after which a vehicle is named without a blank. */
const BEFORE_A_NAME =
  '[日朝夜晩昼今前後週月年時分]|ほど|おととい|きのう|きょう|けさ|ゆうべ|いま|さっき|(?:私|僕|俺|うち|自分|バイク)の|[はでにもと]'

/** As they are written in Japanese. */
const IN_JAPANESE: Readonly<Record<string, string>> = {
  honda: 'ホンダ',
  toyota: 'トヨタ',
  yamaha: 'ヤマハ',
  suzuki: 'スズキ',
  kawasaki: 'カワサキ',
  mazda: 'マツダ',
  nissan: '日産|ニッサン',
  mitsubishi: '三菱|ミツビシ',
  subaru: 'スバル',
  lexus: 'レクサス',
  daihatsu: 'ダイハツ',
  isuzu: 'いすゞ',
  hyundai: 'ヒョンデ|ヒュンダイ',
  kia: 'キア',
  ford: 'フォード',
  vinfast: '[ビヴ]ィ?ンファー?スト',
  mercedes: 'メルセデス|ベンツ',
  audi: 'アウディ',
  volkswagen: 'フォルクスワーゲン',
  peugeot: 'プジョー',
  tesla: 'テスラ',
  piaggio: 'ピアジオ',
  vespa: '[ベヴ]ェ?スパ',
  // Also a level: "燃料レベル", but not in "昨日レベルに入れた".
  rebel: `レブル|リベル|(?:(?<![\\u3040-\\u30ff\\u4e00-\\u9fff])|(?<=${BEFORE_A_NAME}))レベル(?=[のにはをでへもがっ、\\d ])`,
  city: '(?<!ミン)シティ',
  civic: 'シビック',
  accord: 'アコード',
  vios: '[ビヴ]ィ?オス',
  camry: 'カムリ',
  corolla: 'カローラ',
  prius: 'プリウス',
  yaris: 'ヤリス',
  wave: 'ウェーブ',
  vision: 'ビジョン',
  cub: 'スーパーカブ|カブ',
}
/** In hiragana others are words too: "ほんだ" in "日本だ". */
const IN_HIRAGANA = ['vinfast', 'rebel', 'city', 'civic', 'corolla', 'prius']
const inHiragana = (text: string): string =>
  text.replace(/[ァ-ヶ]/g, letter => String.fromCharCode(letter.charCodeAt(0) - 0x60))
const JAPANESE = Object.entries(IN_JAPANESE).map(([name, said]) => {
  const spelled = IN_HIRAGANA.includes(name) ? `${said}|${inHiragana(said)}` : said
  return [name, new RegExp(spelled, 'g')] as const
})

/** "レブルの走行距離" as "rebel の走行距離", so that one name fits however it is written. */
export const namesInLatin = (text: string): string =>
  JAPANESE.reduce((said, [name, pattern]) => said.replace(pattern, ` ${name} `), text)

/** Also words of everyday English. */
const WORDS_TOO =
  'city|wave|vision|lead|future|dream|click|accent|morning|ranger|winner|liberty|grande|accord|cub|sh|air blade'
const JUST_NAMES = [
  ...Object.keys(IN_JAPANESE).filter(name => !WORDS_TOO.split('|').includes(name)),
  ...['bmw', 'chevrolet', 'ducati', 'sym', 'ex?citer', 'sirius', 'janus', 'nvx', 'vario', 'attila'],
  ...['klara', 'feliz', 'vf ?\\d+', 'innova', 'fortuner', 'hilux', 'xpander', 'triton', 'tucson'],
  ...[
    'santa ?fe',
    'cerato',
    'seltos',
    'sorento',
    'carnival',
    'everest',
    'cr-?v',
    'hr-?v',
    'cx-?\\d',
  ],
].join('|')

const SIZED = `(?:${JUST_NAMES}|${WORDS_TOO}) (?:50|[1-3]\\d\\d) (?!(?:nghìn|ngàn|k|đồng|đ)\\b)`
const NUMBER = `(?:\\d|(?:${NUMBER_WORDS.join('|')})\\b)`
/**
 * The engine's size right before another number, or where nothing was bought yet: "Vision 110 150.000", "SH 150 thay
 * nhớt 250".
 */
export const NAME_WITH_SIZE = phrase(
  `\\b${SIZED}(?=${NUMBER})|^[ ;]*(?:(?:xe|con|chiếc) )?${SIZED}(?!${NUMBER})(?=[^,;]* ${NUMBER})`,
  'g',
)

/** "昨日リボルに50万入れた": what fuel is put into is a vehicle, though nobody may know its name. */
const FILLED =
  '(?<![\\dァ-ヶー満])(?!(?:ガソリン)?タンク|バイク|オートバイ|スクーター|クルマ|マイカー|エンジン|タイヤ|バッテリー|オイル|メーター|レギュラー|ハイオク|スタンド|クリスマス|バレンタイン|ハロウィン|ゴールデンウ|シルバーウ)[ァ-ヶー]{3,}(?=に(?:昨日|今日|今朝|きのう|きょう|おととい|さっき)?(?:約|だいたい)?(?:[\\d一二三四五六七八九十百]|満タン|ガソリン).*(?:入れ|給油))'

const OTHER = phrase(
  [
    FILLED,
    `\\b(?:xe|con|chiếc)(?: máy| hơi| ga| số)? (?:${JUST_NAMES}|${WORDS_TOO})\\b`,
    `\\b(?:the|my|our) (?:${JUST_NAMES})\\b`,
    `(?:^| )(?:${JUST_NAMES}) +(?=[のにはでを])`,
    '\\b(?:xe|con|chiếc)(?: máy| hơi| ga| số)? (?:của )?(?:vợ|chồng|ông xã|bà xã|sếp|hàng xóm|công ty|bạn (?:tôi|mình|gái|trai)|(?:bố|ba|mẹ|má|anh trai|chị gái|em (?:gái|trai)|con (?:gái|trai)) (?:tôi|mình|em|tui))\\b(?: (?:tôi|mình|em|tui))?',
    "\\b(?:my|our) (?:wife|husband|dad|mom|mum|father|mother|brother|sister|son|daughter|friend|boss|neighbou?r|girlfriend|boyfriend|company)['’]?s (?:car|bike|motorbike|scooter|truck|van|vehicle)\\b",
    '(?:妻|嫁|夫|旦那|主人|父|母|息子|娘|兄|弟|姉|妹|友達|友人|会社|彼女|彼氏)の(?:車|バイク|スクーター)',
  ].join('|'),
)
/** What a vehicle costs, or where one is sold. */
const IN_GENERAL = phrase('\\b(?:giá|mua|bán)(?: \\S+)? $|\\b(?:price of|buy|sell) $')

/** Where a text names a vehicle that may not be the user's: "xe SH", "the Toyota", "妻の車". */
export function otherVehicleIn(text: string): {from: number; to: number} | undefined {
  const found = OTHER.exec(inOneCase(text))
  if (!found || IN_GENERAL.test(inOneCase(text).slice(0, found.index))) return undefined
  return {from: found.index, to: found.index + found[0].length}
}
