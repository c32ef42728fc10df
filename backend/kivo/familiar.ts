import {folded} from '@/data/search'
import {NUMBER_WORDS} from '@/recognition/numerals'

/** What people say around a refuel or a reading, beside the words that tell what it is. */
const AROUND_RECORDS = [
  'day ap veo chan tron trum binh gan lung nua sang trua chieu toi dem khuya khi luc so them cap nhat chung tam co',
  'vo tap ghe dua thoi giam the tien mat cu xi luon nhay len kim vach chu khong phai gallon lit do dong mile dam',
  'lay mua ngan hang can du nham y la a oi dum giup chut xiu roi do xag dc duoc rua gui truoc tra',
  'full almost nearly wait no add fill filled topped off dropped home work note half quarter quarters brim top cash',
  'card gallon gallons gal liter liters litre litres dollar dollars euros yen usd vnd dong bucks needed way back trip',
  'regular premium super into picked morning noon afternoon evening night minute minutes hour hours ago exactly thousand million took drive petrol pump self serve receipt says',
  'リットル リッター ドル ガロン キロ マイル ドン 円 夜 朝 昼 夕 夕方 会社帰 仕事帰 帰 家 半 セルフ 現金 支払 満',
].join(' ')
const FAMILIAR = new Set([...AROUND_RECORDS.split(' '), ...NUMBER_WORDS].map(folded))

export const isFamiliar = (word: string): boolean => FAMILIAR.has(folded(word))
