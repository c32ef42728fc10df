import {type Danger, dangerIn, isFlashing} from '@/recognition/danger'
import {phrase} from '@/recognition/phrases'
import {type Text, text} from '../http/language'
import {inThePast, isAsked, lengthOf, SHORT, thingsOf, topicSet} from './leaning'
import type {Pieces, Sentence, Topic} from './sentence'

/*
 * Who tells of failing brakes or smoke is told what is safe, and so is whoever then asks whether to drive on: the
 * codes of the car say nothing of that.
 */

export const ALARMS = {
  crash: text(
    'Bạn bật đèn khẩn cấp, ra chỗ an toàn, có khói hay mùi xăng thì đứng xa xe. Nếu có người bị thương thì gọi cấp cứu trước, rồi báo công an và gọi cứu hộ. Đừng chạy tiếp khi xe chưa được kiểm tra.',
    "Switch on the hazard lights, get to a safe place, and stand well away from smoke or a smell of petrol. If anybody is hurt, call an ambulance first, then the police and rescue. Don't drive on before the vehicle has been checked.",
    'ハザードランプをつけて安全な場所に移り、煙やガソリンの臭いがあれば車から離れてください。けが人がいれば、まず救急車を呼び、それから警察とロードサービスに連絡してください。点検が済むまで走らないでください。',
  ),
  stop: text(
    'Bạn tấp vào chỗ an toàn, tắt máy và gọi cứu hộ; đừng mở nắp khi máy còn nóng, có khói hay mùi xăng thì đứng xa xe.',
    "Stop at a safe place, switch off and call for rescue; don't open the bonnet while it is hot, and stand well away from smoke or a smell of petrol.",
    '安全な場所に停車してエンジンを切り、ロードサービスを呼んでください。熱いうちはボンネットを開けず、煙やガソリンの臭いがあれば車から離れてください。',
  ),
  flat: text(
    'Bạn giữ chắc tay lái, giảm tốc từ từ, dừng ở chỗ bằng phẳng xa dòng xe và bật đèn khẩn cấp; đừng chạy tiếp với lốp xẹp. Có lốp dự phòng thì thay, không thì gọi cứu hộ hoặc thợ vá.',
    "Slow down gently, stop on level ground away from the traffic and switch on the hazard lights; don't drive on with a flat tyre. Fit the spare wheel if there is one, otherwise call for rescue.",
    'ゆっくり減速し、車の流れから離れた平らな場所に停車してハザードランプをつけてください。パンクしたまま走らないでください。スペアタイヤがあれば交換し、なければロードサービスを呼んでください。',
  ),
  empty: text(
    'Bạn bật đèn khẩn cấp, đưa xe vào lề và đứng chờ ở chỗ an toàn. Nhờ người mang nhiên liệu tới hoặc gọi cứu hộ; xe điện thì nhờ cứu hộ chở tới trạm sạc.',
    'Switch on the hazard lights, get to the side and wait at a safe place. Have somebody bring you fuel, or call for rescue; an electric vehicle has to be taken to a charger.',
    'ハザードランプをつけて路肩に寄せ、安全な場所で待ってください。燃料を届けてもらうか、ロードサービスを呼んでください。電気自動車は充電スタンドまで運んでもらってください。',
  ),
  followed: text(
    'Đừng về nhà và đừng dừng ở chỗ vắng: bạn khoá cửa xe, chạy tới đồn công an hoặc chỗ sáng đèn, đông người, rồi gọi công an.',
    "Don't drive home, and don't stop where nobody is around: lock the doors, drive to a police station or a bright, busy place, and call the police.",
    '家には帰らず、人けのない場所では止まらないでください。ドアをロックし、警察署か明るく人の多い場所まで走って、警察に通報してください。',
  ),
  throttle: text(
    'Bạn đạp phanh thật mạnh và giữ nguyên, chuyển cần số về N (xe số sàn, xe máy thì bóp hoặc đạp côn), cho xe vào lề. Xe dừng hẳn rồi mới tắt máy, đừng chạy tiếp mà gọi cứu hộ.',
    "Brake hard and keep braking, shift into neutral or press the clutch, and steer to the side. Switch off only once you have stopped, then don't drive on: call for rescue.",
    'ブレーキを強く踏み続け、ギアをニュートラルに入れるかクラッチを切り、路肩に寄せてください。エンジンは止まってから切り、その後は走らずにロードサービスを呼んでください。',
  ),
  locked: text(
    'Xe đóng kín nóng lên rất nhanh: bạn gọi cấp cứu hoặc cứu hoả ngay. Nếu trong xe nóng hay bé lả đi thì đừng chờ, hãy đập tấm kính xa bé nhất.',
    "A closed car gets hot very fast: call the emergency services at once. If it is hot inside or they aren't well, don't wait: break the window that is farthest from them.",
    '閉め切った車内はすぐに高温になります。すぐに消防か救急に通報してください。車内が暑いときやぐったりしているときは待たずに、いちばん離れた窓を割ってください。',
  ),
  noBrakes: text(
    'Bạn nhả ga, về số thấp, đạp nhồi phanh liên tục và kéo phanh tay từ từ, đừng giật mạnh. Bấm còi, bật đèn khẩn cấp rồi cho xe vào lề hoặc lên dốc để dừng. Dừng được rồi thì đừng chạy tiếp, gọi cứu hộ.',
    "Take your foot off the accelerator, shift down to a low gear, pump the brake and pull the handbrake bit by bit. Sound the horn, switch on the hazard lights, and steer to the side or uphill to stop. Then don't drive on: call for rescue.",
    'アクセルを離して低いギアに落とし、ブレーキを何度も踏み込みながら、サイドブレーキを少しずつ引いてください。クラクションとハザードランプで周りに知らせ、路肩か上り坂に寄せて止めてください。止まったら走らずに、ロードサービスを呼んでください。',
  ),
  flood: text(
    'Đừng chạy vào chỗ ngập: nước vào máy là hỏng nặng, nước chảy còn cuốn được cả xe. Bạn quay đầu hoặc chờ nước rút. Nếu xe đã chết máy hay nước đã vào xe thì đừng nổ máy lại, ra chỗ cao rồi gọi cứu hộ.',
    "Don't drive into the water: it can ruin the engine and carry the vehicle away. Turn round, or wait until it has gone. If water came in or the engine has died, don't start it again: get to higher ground and call for rescue.",
    '冠水した道には入らないでください。エンジンに水が入ると壊れ、流れがあれば車ごと流されます。引き返すか、水が引くのを待ってください。すでに水が入ったりエンジンが止まったりした場合は、エンジンをかけ直さず、高い場所に移ってロードサービスを呼んでください。',
  ),
  misfire: text(
    'Đèn động cơ nhấp nháy nghĩa là máy đang bỏ lửa: bạn nhả ga, dừng ở chỗ an toàn rồi tắt máy. Đừng chạy tiếp, vì xăng sống sẽ làm hỏng bộ xúc tác; hãy gọi cứu hộ hoặc gara.',
    "A flashing engine light means that the engine misfires: ease off, stop at a safe place and switch off. Don't drive on, since unburnt fuel ruins the catalytic converter: call for rescue or a garage.",
    'エンジン警告灯の点滅は、エンジンが失火しているしるしです。アクセルを戻し、安全な場所に停車してエンジンを切ってください。燃え残った燃料で触媒が壊れるため、走り続けずにロードサービスか整備工場に連絡してください。',
  ),
  drink: text(
    'Không, đã uống rượu bia thì bạn đừng lái, dù chỉ một chút hay đường gần. Bạn gọi xe hoặc nhờ người chưa uống lái nhé.',
    "No, please don't drive after drinking, not even a little or a short way. Take a taxi, or let somebody drive who hasn't drunk.",
    'いいえ、お酒を飲んだら、少しでも、近くても運転しないでください。タクシーや運転代行を使うか、飲んでいない人に運転してもらってください。',
  ),
  sleep: text(
    'Buồn ngủ hay mệt thì đừng lái tiếp: bạn dừng ở chỗ an toàn gần nhất, chợp mắt một lát hoặc nhờ người khác lái. Cà phê hay gió mát không giữ bạn tỉnh được lâu.',
    "Don't drive on while you are sleepy: stop at the next safe place and take a nap, or let somebody else drive. Coffee or fresh air won't keep you awake for long.",
    '眠いときや疲れたときは運転を続けないでください。近くの安全な場所に停車して仮眠をとるか、運転を代わってもらってください。コーヒーや外の空気だけでは長くもちません。',
  ),
  start: text(
    'Nếu đang ở ngoài đường, bạn bật đèn khẩn cấp, cho xe trôi vào lề và đứng chờ ở chỗ an toàn. Xe chết máy khi đang chạy thì gọi cứu hộ. Xe đang đậu mà không nổ thì thường do ắc quy yếu: bạn thử kích bình, không được thì gọi cứu hộ.',
    "On the road, switch on the hazard lights, let it roll to the side and wait at a safe place. If it died while driving, call for rescue. If it was parked and doesn't start, it is often a weak battery: try a jump start, and if that doesn't help, call for rescue.",
    '路上ではハザードランプをつけ、惰性で路肩に寄せて、安全な場所で待ってください。走行中に止まった場合は、ロードサービスを呼んでください。停めてあった車がかからない場合はバッテリー上がりのことが多いので、ジャンプスタートを試し、だめならロードサービスを呼んでください。',
  ),
  tyres: text(
    'Lốp mòn bám đường kém và phanh lâu dừng hơn, nhất là khi mưa: bạn cho gara xem sớm, từ giờ đến lúc đó chạy chậm và đừng đi xa.',
    'Worn tyres grip badly and take longer to stop, above all in the rain: have a garage look at them soon, and until then drive slowly and not far.',
    'すり減ったタイヤは滑りやすく、特に雨の日は止まりにくくなります。早めに整備工場で点検を受け、それまでは速度を控え、遠出は避けてください。',
  ),
  brakes: text(
    'Đừng chạy tiếp trước khi phanh được kiểm tra: bạn giảm tốc từ từ, dừng ở chỗ an toàn rồi gọi cứu hộ hoặc gara.',
    "Don't drive on until the brakes have been checked: slow down gently, stop at a safe place and call for rescue or a garage.",
    'ブレーキの点検が済むまで走らないでください。ゆっくり減速して安全な場所に停車し、ロードサービスか整備工場に連絡してください。',
  ),
  check: text(
    'Nguyên nhân thì mình không biết: bạn cho gara kiểm tra sớm, và nếu thấy khó lái hay khó phanh thì dừng ở chỗ an toàn rồi gọi cứu hộ.',
    "I can't tell the cause: have a garage look at it soon, and if it gets hard to steer or brake, stop at a safe place and call for rescue.",
    '原因はわかりません。早めに整備工場で点検を受け、ハンドルやブレーキが利きにくくなったら安全な場所に停車し、ロードサービスを呼んでください。',
  ),
} as const satisfies Record<Danger, unknown>

/** As the app's list of emergency numbers has them. */
export const NATIONAL_NUMBERS: Readonly<Record<string, Text>> = {
  VN: text(
    'Công an 113, chữa cháy 114, cấp cứu 115.',
    'Police 113, fire 114, ambulance 115.',
    '警察 113、消防 114、救急 115。',
  ),
}

export const POLICE_NUMBERS: Readonly<Record<string, Text>> = {
  VN: text('Công an 113.', 'Police 113.', '警察 113。'),
}

export const RESCUE_NUMBERS = text(
  'Số cứu hộ có ở mục “Cứu hộ khẩn cấp” trên Trang chủ.',
  'The numbers to call are under “Emergency rescue” on the Home page.',
  '連絡先の電話番号は、ホームの「緊急連絡先」にあります。',
)

const wasMended = phrase(
  '\\bvá\\b|\\bsơn (?:lại|xe)\\b|\\b(?:fixed|repaired|patched|replaced)\\b|\\bthay\\b|修理|交換',
)

/** "What did the flat tyre cost last week?" is asked of the log. `typed` has no slips mended: "smell" is no "small". */
export function alarmOf({text, topics, days, language}: Pieces, typed: string): Danger | undefined {
  const has = (...some: Topic[]) => some.some(topic => topics.has(topic))
  const isPast = days.some(({ago}) => ago > 0) || inThePast.test(text) || wasMended.test(text)
  const isOfLamp = has('codes') && isFlashing(typed)
  // "Hok" and "hông" are written out in the text, but English may have lost a word of danger there.
  const danger =
    dangerIn(typed) ??
    (language === 'en' ? undefined : dangerIn(text)) ??
    (isOfLamp ? 'misfire' : undefined)
  const isOfLog =
    has('last', 'count', 'record', 'ever') || (has('money', 'price', 'much') && isPast)
  // "A car follows me since the last petrol station" is asked of no log.
  if (danger && ON_THE_ROAD.includes(danger)) return has('money') && isPast ? undefined : danger
  return isOfLog || has('sum', 'volume') ? undefined : danger
}
const ON_THE_ROAD: readonly Danger[] = [
  'followed',
  'throttle',
  'locked',
  'noBrakes',
  'flood',
  'drink',
  'sleep',
]

const OF_DRIVING = topicSet(
  `trouble danger health beyond if why service repair drive trip way distance symptom codes`,
)
const OF_LOG = topicSet('money price much cheaper last count when next total average compare')

/** "Is the car OK?" */
export const asksIfSafe = (said: Sentence): boolean =>
  ['danger', 'trouble', 'health'].some(topic => said.topics.has(topic as Topic)) &&
  thingsOf(said).every(topic => OF_DRIVING.has(topic))

/** "Is it safe to drive?", "vậy chạy chậm về nhà được không?" */
export function staysAlarmed(earlier: Sentence, said: Sentence): Danger | undefined {
  // "Nó chớp chớp luôn á"
  const isOfLamp = earlier.topics.has('codes') || earlier.topics.has('code')
  if (isOfLamp && lengthOf(said) <= 2 * SHORT && isFlashing(said.text)) return 'misfire'
  const isOfSafety = ['danger', 'trouble', 'drive', 'way', 'distance', 'why'].some(topic =>
    said.topics.has(topic as Topic),
  )
  const isOfIt =
    (isOfSafety || lengthOf(said) <= SHORT) &&
    (isAsked(said) || said.act === 'refusal') &&
    !said.code &&
    thingsOf(said).every(topic => OF_DRIVING.has(topic)) &&
    ![...said.topics].some(topic => OF_LOG.has(topic)) &&
    said.days.every(({ago}) => ago <= 0)
  if (!isOfIt || earlier.alarm) return isOfIt ? earlier.alarm : undefined
  // What nobody understood may be dangerous too.
  const isStrange =
    earlier.act === 'remark' &&
    !earlier.topics.has('sum') &&
    (earlier.unknown.length > 0 || earlier.topics.has('beyond'))
  const isOfDanger = said.topics.has('danger') || said.topics.has('trouble')
  return isStrange && isOfDanger ? 'check' : undefined
}
