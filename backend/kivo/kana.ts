/*
 * Japanese that is typed without its characters: "きょねんのがそりんだい" is "去年のガソリン代".
 */

const pairsIn = (list: string): Readonly<Record<string, string>> =>
  Object.fromEntries(
    list
      .trim()
      .split(/,\s+/)
      .map(pair => pair.split(' ')),
  )

/** The longer stand before those that they hold. */
const WORDS = pairsIn(`
  きょねん 去年, ことし 今年, らいねん 来年, せんげつ 先月, こんげつ 今月,
  らいげつ 来月, せんしゅう 先週, こんしゅう 今週, らいしゅう 来週,
  そうこうきょり 走行距離, きょり 距離, ねんぴ 燃費, ねんりょう 燃料,
  けいゆ 軽油, きゅうゆ 給油, まんたん 満タン, じゅうでん 充電, でんち 電池,
  ざんりょう 残量, ほけん 保険, しゃけん 車検, めんきょ 免許, こうかん 交換,
  しゅうり 修理, てんけん 点検, せいび 整備, せんしゃ 洗車,
  ちゅうしゃじょう 駐車場, こしょう 故障, ねだん 値段, かかく 価格,
  ひよう 費用, いじひ 維持費, ごうけい 合計, ぜんぶ 全部, へいきん 平均,
  きげん 期限, きろく 記録, ちょうし 調子, だいじょうぶ 大丈夫, すいおん 水温,
  てんき 天気, いちばん 一番, ちかく 近く, ぜんかい 前回, じかい 次回,
  さいご 最後, なんきろ 何キロ, なんかい 何回, なんりっとる 何リットル,
  なんがつ 何月, なんにち 何日, なんぱーせんと 何パーセント, くるま 車,
  ぐあい 具合, もんだい 問題, じょうたい 状態, じばいせき 自賠責, けいこくとう 警告灯,
  てんめつ 点滅, れいきゃくすい 冷却水, すいあつ 水圧, でんあつ 電圧, かいてんすう 回転数,
  さいきん 最近, さいしん 最新, まいつき 毎月, こうそく 高速, うんてん 運転, けむり 煙,
  はしった 走った, はしって 走って, はしれる 走れる, はしれ 走れ, つかった 使った, つかって 使って,
  はらった 払った, なおした 直した, なおす 直す, たかい 高い, たかかった 高かった,
  かえたの 替えたの, のこって 残って, なんりったー 何リッター, にっすう 日数, じき 時期,
  つぎ 次, のこり 残り, いれた 入れた, いれました 入れました, いれて 入れて, いれる 入れる, かえた 替えた,
  おしえて 教えて
`)
const WORD = new RegExp(Object.keys(WORDS).join('|'), 'g')

const DIGITS = pairsIn(`
  いち 一, いっ 一, に 二, さん 三, よん 四, ご 五, ろく 六, ろっ 六,
  なな 七, はち 八, はっ 八, きゅう 九
`)
const PLACES = pairsIn(`
  じゅう 十, じゅっ 十, ひゃく 百, びゃく 百, ぴゃく 百, せん 千,
  ぜん 千, まん 万
`)
const UNITS = pairsIn(`
  どん ドン, えん 円, りっとる リットル, りったー リッター, きろ キロ,
  がつ 月, にち 日, ぱーせんと パーセント
`)
const oneOf = (words: object) => `(?:${Object.keys(words).join('|')})`
/** "さんじゅうまんどん", "12がつ". In "レブルに15万" the "に" is no two. */
const PLACED = `${oneOf(DIGITS)}?${oneOf(PLACES)}`
const COUNTED = new RegExp(
  `((?:[\\d.,一-九十百千万]+|${PLACED})(?:${PLACED})*${oneOf(DIGITS)}?|${oneOf(DIGITS)}) ?(${Object.keys(UNITS).join('|')}|ドン|円|リットル|キロ)`,
  'g',
)
const numeral = new RegExp(`${oneOf(PLACES)}|${oneOf(DIGITS)}`, 'g')

/** As people speak in the west of Japan, in a hurry, or mix up sounds. */
const SPOKEN: readonly (readonly [RegExp, string])[] = [
  [/なんぼ/g, 'いくら'],
  [/どん(?:くらい|ぐらい|だけ)|どんくら(?!い)/g, 'どれくらい'],
  // "かからへん", "動かん", "戻らんくなった"
  [/(?<=[かがさなばまらわ])(?:へん|ひん)/g, 'ない'],
  [/(?<=[\u4e00-\u9fff]ま?[かがさばまらわ]|かから|わから|きか)んく/g, 'なく'],
  [
    /(?<=[\u4e00-\u9fff]ま?[かがさばまらわ]|かから|わから|きか|かか)ん(?=[\s?？!！、。]|$|ねん|のや|けど|し|な[ぁあ]|よ|わ)/g,
    'ない',
  ],
  [/かかんな/g, 'かからな'],
  [/(?<=[買使払])うた/g, 'った'],
  [/(?<=っ|し)と(?=る|ん(?:の|ね))/g, 'て'],
  [/やっけ/g, 'だっけ'],
  [/こないだ/g, 'この前'],
  [/なん(?=リッター|りったー|リットル|キロ|ドン|パーセント|[回日月年台点時])/g, '何'],
  [/(?<![\d一二三四五六七八九十今先来毎々])月(?=何キロ|いくら|どれくらい)/g, '毎月'],
  [/エアクリ(?:ーナー)?/g, 'エアフィルター'],
  [/なあかん/g, 'ないといけない'],
  // "40まん"
  [/(?<=[\d一二三四五六七八九十百千] ?)まん(?!たん)/g, '万'],
  [/(?<=\d)せん(?!しゃ)/g, '千'],
  // "さっきの給油なしで"
  [/((?:さっき|今)の[^、。]{0,8}?)は?(?:なし|ナシ)(?:で|に)?(?=\W*$)/g, '$1取り消して'],
  [/満タン(?=な[るり])/g, '満タンに'],
  [/ワイパー(?:ゴム|ブレード)/g, 'ワイパー'],
  // "Not yet" leaves nothing over.
  [/まだ(?=[^、。]*[てで]い?(?:な[いかく]|ませ))/g, 'もう'],
  [/(?<=ブレーキ|ぶれーき)(?:パット|バッド|ぱっと)/g, 'パッド'],
  [/(バッテリ|フィルタ|メータ|リッタ)(?!ー)/g, '$1ー'],
  [/タイ(?:ア|ヤー)/g, 'タイヤ'],
]

/** What something costs, after its name. */
const COST = /(?<=がそりん|ガソリン|燃料|修理|整備|充電|洗車|駐車場|交換|保険)だい(?!じ)/g

const asWritten = (text: string): string =>
  SPOKEN.reduce((said, [spoken, written]) => said.replace(spoken, written), text)

export const withCharacters = (text: string): string =>
  asWritten(text)
    .replace(WORD, said => WORDS[said] ?? said)
    .replace(COST, '代')
    .replace(
      COUNTED,
      (_, count: string, unit: string) =>
        count.replace(numeral, one => PLACES[one] ?? DIGITS[one] ?? one) + (UNITS[unit] ?? unit),
    )
