/*
 * Checks nextStep from the outside: a test writes a talk as a list of messages, hands it over with
 * the tool names and a fixed reader, and looks at the step that comes back, which is a tool to
 * call with its input or a reply to say. No tool is run here. The tests write the call and its
 * result into the messages themselves, so they decide what the car or the log has told. Some
 * helpers stop at the chosen tool, others play call and result in turn until Kivo speaks. What was
 * said before reaches nextStep through the message list, so its order matters, and relative days
 * are counted from the reader's fixed date.
 */
import {isDeepStrictEqual} from 'node:util'
import type {Language} from '../http/language'
import {nextStep} from './script'
import type {Message} from './talk'

/**
 * Each call of nextStep in these tests gets this whole list. Where a test expects no tool, Kivo
 * has therefore declined to use one that was on offer, not lacked it.
 */
const TOOLS = [
  'vehicle.getSpeed',
  'vehicle.getRPM',
  'vehicle.getCoolant',
  'vehicle.getFuelLevel',
  'vehicle.getBatteryVoltage',
  'vehicle.readDTC',
  'vehicle.getReadiness',
  'knowledge.explainDTC',
  'vehicle.getHealthScore',
  'vehicle.getCurrentODO',
  'expense.summary',
  'maintenance.expenseSummary',
  'maintenance.getUpcoming',
  'vehicle.getDaySummary',
  'vehicle.getRecentIssues',
  'fuel.findNearbyStations',
  'ev.findNearbyChargingStations',
  'vehicle.getLifetimeCost',
  'fuel.predictNextRefuel',
  'fuel.getCurrentPrices',
  'weather.getCurrent',
  'vehicle.getFuelConsumptionHealth',
  'odometer.create',
  'fuel.create',
]
/** A Saturday. */
const reader = {
  language: 'vi',
  today: '2027-01-02',
  currency: 'VND',
  country: 'VN',
  vehicles: [{ten: 'Honda City'}, {ten: 'Honda Rebel', model: 'Rebel 500'}],
} as const

/**
 * Outcome of a price lookup, and the source of the ids that a saved refuel must carry. "95" has to
 * become 4, "E5" 3 and "dầu" 5. The ids are neither the positions in the list nor in rising order,
 * so an index taken for an id would show up in the refuel tests.
 */
const PRICES = {
  status: 'ok',
  fuel_types: [
    {id: 4, ten: 'Xăng E10 RON 95-III', nhom: 'xang', gia_hien_tai: 22510},
    {id: 3, ten: 'Xăng E5 RON 92', nhom: 'xang', gia_hien_tai: 22130},
    {id: 5, ten: 'Dầu DO 0,05S', nhom: 'dau', gia_hien_tai: 21090},
  ],
}

const user = (content: string): Message => ({role: 'user', content})
/**
 * Writes the two messages that a finished tool call leaves in a talk: the assistant's request,
 * then its result under the user's role. The tool's name doubles as the id that ties both
 * together. The outcome goes through JSON.stringify, so a field that is undefined vanishes while
 * one that is null stays; the battery tests and the test of a car without an adapter depend on
 * that.
 */
const called = (name: string, outcome: object, input?: object): Message[] => [
  {role: 'assistant', content: [{type: 'tool_use', id: name, name, input}]},
  {
    role: 'user',
    content: [{type: 'tool_result', tool_use_id: name, content: JSON.stringify(outcome)}],
  },
]

/**
 * Puts a reply of "…" after each sentence and drops the last one, so that the talk ends with the
 * user. Two sentences a and b become user a, assistant "…", user b. The placeholder tells nothing,
 * so whatever a later sentence builds on has to be found in the user's own earlier words.
 */
const talkOf = (...said: readonly string[]): Message[] =>
  said.flatMap(text => [user(text), {role: 'assistant', content: '…'} as const]).slice(0, -1)

/** What Kivo does at the end of a talk, once it knows the prices: the tool and its input, or nothing. */
function doneFor(...said: string[]) {
  const messages = talkOf(...said)
  // The first step is taken before any tool has told anything. For a refuel this may be a price
  // lookup, since the fuel's id is found in the prices.
  const first = nextStep(messages, TOOLS, reader)
  // Testing for the key "call" also narrows the type, as a step that speaks has "say" instead.
  const isPriced = 'call' in first && first.call === 'fuel.getCurrentPrices'
  // Just the price lookup gets a second round, with PRICES as its result. A first step of another
  // kind is taken as the final one, even if Kivo would go on after that tool has answered.
  const step = isPriced
    ? nextStep([...messages, ...called('fuel.getCurrentPrices', PRICES)], TOOLS, reader)
    : first
  // Three outcomes are told apart. A call gives the tool and its input; a price lookup followed by
  // words gives the lookup's name alone, with no input; plain words give an empty list. So "đổ
  // 300k" ends in fuel.create, "giá xăng hôm nay" in fuel.getCurrentPrices, and for plain words
  // element 0 is undefined, which some tables below name as the expected tool.
  return 'call' in step ? [step.call, step.input] : isPriced ? ['fuel.getCurrentPrices'] : []
}

// Days are counted back from Saturday 2027-01-02: "hôm kia" is 2026-12-31, "hôm thứ hai" is Monday
// 2026-12-28, and 25/12 without a year is the one just past, in 2026. Separators go by what fits
// the figure: "22.500" is 22500 but "0.5 triệu" is 500000, and "18,5 lít" is 18.5. Gallons and yen
// keep their figure and add a unit or a currency, so "5 gallons" is so_lit 5 with volume_unit
// "gal", not a converted amount.
test.each([
  ['đổ 3 trăm ngàn 95', {tong_tien: 300000, fuel_type_id: 4}],
  ['95 500k', {tong_tien: 500000, fuel_type_id: 4}],
  ['đổ 0.5 triệu', {tong_tien: 500000, fuel_type_id: 4}],
  ['Hey, filled up this morning, 700 thousand dong', {tong_tien: 700000, is_full_tank: true}],
  [
    'hôm kia đổ 400k E5 đầy bình',
    {tong_tien: 400000, fuel_type_id: 3, ngay: '2026-12-31', is_full_tank: true},
  ],
  [
    'I paid 1.2 million for gas on new years eve, full tank',
    {tong_tien: 1200000, is_full_tank: true, ngay: '2026-12-31'},
  ],
  ['25/12 đổ 10 lít giá 22.500', {so_lit: 10, gia_lit: 22500, ngay: '2026-12-25'}],
  [
    'hôm thứ hai đổ 500k dầu cho xe Rebel 500',
    {tong_tien: 500000, fuel_type_id: 5, ngay: '2026-12-28'},
  ],
  ['đổ hết 720k odo 49200, chưa đầy', {tong_tien: 720000, odometer: 49200, is_full_tank: false}],
  [
    'đổ 18,5 lít hết 415.000đ tại Petrolimex',
    {so_lit: 18.5, tong_tien: 415000, cay_xang: 'Petrolimex'},
  ],
  ['mới đổ 350 ngàn xăng ở cây petrolimex', {tong_tien: 350000, cay_xang: 'petrolimex'}],
  [
    'Đổ 20 lít ron 95 hết 430.000đ hôm 30/12',
    {so_lit: 20, tong_tien: 430000, fuel_type_id: 4, ngay: '2026-12-30'},
  ],
  [
    'can you log 20 liters, 455k, for yesterday?',
    {so_lit: 20, tong_tien: 455000, ngay: '2027-01-01'},
  ],
  ['一昨日30リットル、65万ドン入れた', {so_lit: 30, tong_tien: 650000, ngay: '2026-12-31'}],
  ['đổ gần đầy bình 380k', {tong_tien: 380000, is_full_tank: false}],
  ["30 liters 650k, didn't fill it up", {so_lit: 30, tong_tien: 650000, is_full_tank: false}],
  ['満タンじゃないけど30リットル65万ドン給油', {so_lit: 30, is_full_tank: false}],
  ['do day binh 200k', {tong_tien: 200000, is_full_tank: true}],
  ['log 5 gallons for 400k', {so_lit: 5, tong_tien: 400000, volume_unit: 'gal'}],
  ['5万円で給油した、40リットル', {so_lit: 40, tong_tien: 50000, currency: 'JPY'}],
  // Said without a comma between the figures.
  ['đổ xăng 300k odo 49250 13,3 lít', {so_lit: 13.3, tong_tien: 300000, odometer: 49250}],
  ['đổ 150k 49160 km 6,6 lít', {so_lit: 6.6, tong_tien: 150000, odometer: 49160}],
  ['đổ ba trăm nghìn công tơ mét 49180 mười ba lít', {so_lit: 13, odometer: 49180}],
  ['mới đổ 250k số km 49.198 11,1 lít', {so_lit: 11.1, tong_tien: 250000, odometer: 49198}],
  ['vừa đổ ở Petrolimex 15 lít hết 340 nghìn', {so_lit: 15, cay_xang: 'Petrolimex'}],
  ['ghi đổ xăng 250k, số km 49249 được không?', {tong_tien: 250000, odometer: 49249}],
  ['put in two hundred thousand 8.9L', {so_lit: 8.9, tong_tien: 200000}],
  ['95を5リットル入れた、単価23160ドン', {so_lit: 5, gia_lit: 23160}],
  ['đổ 95 đầy bình 700k, 49222 km', {tong_tien: 700000, odometer: 49222}],
  ['100k, odo 49300', {tong_tien: 100000, odometer: 49300}],
  ['đổ 200k à nhầm 250k', {tong_tien: 250000}],
  ['昨日レブルに15万ドン給油した', {tong_tien: 150000, ngay: '2027-01-01'}],
  ['さんじゅうまんどんきゅうゆした', {tong_tien: 300000}],
  ['きゅうゆ 40まん', {tong_tien: 400000}],
  ['けさ にじゅうりっとる いれた 45まんどん', {so_lit: 20, tong_tien: 450000}],
  ['昨日の午後E5を15リットル33万ドン', {so_lit: 15, fuel_type_id: 3}],
])('"%s" is a refuel to save', (said, input) => {
  // objectContaining lets the input hold more fields than the row names. A field that was wrongly
  // added passes here, which is why absent fields get tests of their own further down.
  expect(doneFor(said)).toEqual(['fuel.create', expect.objectContaining(input)])
})

// Place names made of words that mean something else in a sentence about fuel. "Ba Tháng Hai"
// reads as the third of February, and "thang" without its accents is also the word for month. Such
// a word must neither turn the refuel into a question nor change its sum.
test.each([
  'đổ 500k ở Petrolimex Võ Văn Kiệt',
  'đổ 500k ở cây xăng Điện Biên Phủ odo 49200',
  'hôm qua đổ 500k ở PVOIL Ba Tháng Hai',
  'put in 500,000 dong on tuesday at PVOIL Trần Hưng Đạo',
  'do 500k o ton duc thang hom qua',
  '昨日PVOILで50万ドン給油した',
])('"%s" names a place, whatever its words mean', said => {
  // The sum is checked exactly, the place just for being some text, so how much of the name is
  // kept stays open.
  const input = {tong_tien: 500000, cay_xang: expect.any(String)}
  expect(doneFor(said)).toEqual(['fuel.create', expect.objectContaining(input)])
})

// Near misses for a full or a part-filled tank: "half" belongs to the day trip, and "đây" (here)
// differs from "đầy" (full) by its accent alone.
test.each(['gas 300k, half day trip', 'đổ 300k ở đây'])('"%s" fills no tank', said => {
  // Element 1 is the input of the call. The field has to be absent, which is not the same as
  // false: false is what "chưa đầy" and "didn't fill it up" are expected to give.
  expect(doneFor(said)[1]).not.toHaveProperty('is_full_tank')
})

// Ways to say a reading. A digit after "k" counts hundreds, so "49k1" is 49100, and "bốn chín ba
// trăm" is 49300. The comma in "7,455 miles" parts thousands, and miles are kept as they were
// said, with distance_unit "mi", rather than turned into kilometres.
test.each([
  ['odo 49250', {odometer: 49250}],
  ['Rebel 500 is at 7,455 miles', {odometer: 7455, distance_unit: 'mi'}],
  ["car's at forty-nine thousand two hundred km", {odometer: 49200, distance_unit: 'km'}],
  ['hôm qua công tơ mét 49k1', {odometer: 49100, ngay: '2027-01-01'}],
  ['ghi odo bốn chín ba trăm', {odometer: 49300}],
  ['my odometer reads 49,420 km', {odometer: 49420}],
  ["i'm at 49,230 on the odo now", {odometer: 49230}],
  ['走行距離を49400kmに更新して', {odometer: 49400}],
])('"%s" is a reading to save', (said, input) => {
  expect(doneFor(said)).toEqual(['odometer.create', expect.objectContaining(input)])
})

// Requests to remind, pay, print, repair or delete. Many of them hold a date, a price or a part
// that questions use as well, so it is the verb that has to decide.
test.each([
  // Its day, its price or its part alone would make a question of it.
  '10/2 báo tui thay lốp nha',
  '15/2 nói tui đi đóng bảo hiểm nhé',
  'in hoá đơn tháng trước cho tui',
  'gia hạn bảo hiểm luôn cho mình',
  'xoá mã lỗi giúp mình',
  'set the price of petrol to 20k',
  'let me know on 5 february that the oil is due',
  'pay my insurance',
  'can you clear the code for me',
  'fix the car for me',
  'write to the dealer that the battery is weak',
  'tomorrow at 8 tell me to check the oil',
  '2月10日にタイヤ交換って教えて',
  '保険の更新やっといて',
  '故障コード消して',
])('"%s" is nothing that Kivo can do', said => {
  // nextStep is called directly here, without the second round of doneFor. The very first step
  // must be the refusal, so even a harmless price lookup would fail the test.
  expect(nextStep([user(said)], TOOLS, reader)).toEqual({
    say: expect.stringMatching(/^Việc này mình không làm được/),
  })
})

// Rows differ in length, so the test gathers its arguments into a list. Where there are two
// sentences, the first is one that Kivo may well know, and the last must not borrow its subject:
// tax, a wait at the garage or rain have no tool.
test.each([
  ['how much did I spend in december', 'is that before or after tax'],
  ['how much did I spend in december', 'could I have saved anything there'],
  ['how long did I wait at the garage on 14 september'],
  ['how much money do I have left this month'],
  ['tiền điện nhà tháng này bao nhiêu'],
  ['when did I last wash the car', 'did it rain after that'],
  ['今月あといくら使える?'],
])('%j is asked of something else', (...said) => {
  // An empty list means that the step was a reply. What the reply says is not checked here.
  expect(doneFor(...said)).toEqual([])
})

it('tells of the day that it is for the phone', () => {
  const asked = user('did I drive yesterday')
  // Counted from the reader's date, yesterday would be 2027-01-01, but the tool reports
  // 2026-12-31. The two disagree, so the reply shows which of them it was taken from: the day in
  // the result has to win.
  const told = {status: 'ok', date: '2026-12-31', trips_count: 1, total_km: 12}
  // The question comes first and the finished call after it, so nextStep is asked at the point
  // where it has to put the result into words.
  const messages = [asked, ...called('vehicle.getDaySummary', told, {day: 'yesterday'})]
  expect(nextStep(messages, TOOLS, reader)).toEqual({say: expect.stringContaining('31/12/2026')})
})

// Sentences that hold a sum, a volume or a reading and still must not become a record. A wrong
// entry in the log is worse to undo than a question asked back, so doubt counts against saving. In
// "on 1/2", month first is today and day first is 1 February, still to come; "tuần trước" names a
// week but no day.
test.each([
  'không ghi đổ xăng 500k nữa',
  'không ghi lần đổ hôm qua nhé',
  'đừng lưu odo 49300',
  'đổ 300k có được 15 lít không',
  'hôm nay xe đi 30 km',
  'lát đổ 500k rồi ghi nhé',
  'nên đổ 95 hay E5',
  'mai đổ 500k',
  'tính đổ 300k xăng',
  'sửa lại lần đổ hôm qua thành 500k',
  'tuần trước đổ 300k xăng',
  'ghi thay nhớt 450k',
  'nhắc tôi thay nhớt',
  "Don't log 500k of gas",
  "I'm going to fill up 300k tomorrow",
  'delete my last refuel',
  '記録しないで',
  '明日30リットル入れる予定',
  // Nobody knows what each figure is for.
  'đổ 17 lít 380k, tip 20k',
  'hôm qua đổ 100k, hôm nay đổ 50k',
  'ガソリン65万ドン、洗車8万ドン、30リットル',
  'log 30 l for 600k on 1/2',
  // What others did, what nearly happened, what is usual.
  'bạn tôi đổ 500k hôm qua',
  'suýt nữa thì đổ 500k',
  'ba tôi đổ 300k rồi',
  '給油代が30万ドンもかかるなんて',
  'mỗi lần đổ 500k',
  'nho lan truoc do 200k',
  'my friend filled up 30 liters for 600k',
  'a full tank used to be 500k',
  '友達が昨日30リットル給油した',
  'hồi còn đi làm xa, tuần đổ 600k',
  'giá mà đổ 50k đầy bình như xưa',
  'đổ 100k thôi được không',
  'nhớ đổ 100k trước khi về nhé',
  'mom filled 25 liters in her car for 550k',
  '500k for gas is crazy',
  '給油したほうがいい？30万ドンある',
  '毎週50万ドン給油してる',
  'never mind the 400k refuel',
  'change the last refuel to 300k',
  "change yesterday's refuel to 200k",
  // What was filled is no fuel.
  'mới đổ 200k 5 lít nhớt',
  'châm thêm 1 lít nước làm mát 80k',
  'đổ 1 lít dầu phanh 150k',
  'filled up the tires with air, 10k',
  'added 2 liters of coolant, 200k',
  'オイルを1リットル足した、15万ドン',
  // Nobody knows the date of these days.
  'half a tank, 450k, on Christmas',
  'filled up 900k on Diwali',
  'đổ 300k xăng hôm Noel',
  'đổ 300k bữa đi Vũng Tàu',
  'đổ 300k ngày Quốc Khánh',
  'lúc đi Đà Lạt đổ 500k',
  'クリスマスに30万ドン給油した',
  'odo 49250 hôm Noel',
  // It is still to be done.
  "I'll get 200k of gas tonight",
  'tối nay đổ 300k',
  'mốt tôi đổ 200k',
  '今夜20万ドン給油する',
  // Last year's, or a slip?
  'đổ xăng ngày 5/1 200k',
  // Prices, what is left or fits in, whom it was paid to, how far that went.
  'xăng lên 25k rồi',
  'gas is 25k now',
  'gas went up 500',
  'only 5 liters left',
  '残り5リットル',
  'タンク40リットル',
  'bình 40 lít đầy là 900k',
  'trả tiền xăng 250k cho bạn',
  'drove 300 km on 500k of gas',
  "change yesterday's fill to 300k",
  'トリップメーター320',
  'bought the car at 24000 km',
  'bảo dưỡng lúc 44000 km',
  // Charging is no refuel.
  'sạc hết 35 số điện, 3.858 đồng một số',
  'charged 40 kWh, 154k',
  '35kWh充電、13万5千ドン',
])('"%s" has nothing saved', said => {
  // This asks for more than that nothing is saved: an empty list also rules out a tool that merely
  // looks something up, prices included.
  expect(doneFor(said)).toEqual([])
})

// The period decides between the cost tools. Seen from 2 January 2027, December 2026 is last
// month, so fuel for "tháng 12/2026" goes to expense.summary, while October, a quarter or the last
// 30 days go to maintenance.expenseSummary, and costs since the purchase to
// vehicle.getLifetimeCost. Moving the reader's date would therefore change the expected tool of
// several rows.
test.each([
  ['tháng trước tốn nhiêu tiền xăng', 'expense.summary'],
  ['thang 12 do xang het bao nhieu', 'expense.summary'],
  ['how many times did I fill up last month?', 'expense.summary'],
  ['今月のガソリン代は？', 'expense.summary'],
  ['tiền xăng tháng 12/2026', 'expense.summary'],
  ['tiền xăng 30 ngày qua', 'maintenance.expenseSummary'],
  ['đổ xăng trong quý 4 hết bao nhiêu', 'maintenance.expenseSummary'],
  ['sửa xe hết nhiêu rồi', 'maintenance.expenseSummary'],
  ['tổng tiền sửa xe từ lúc mua', 'vehicle.getLifetimeCost'],
  ['mỗi km tốn bao nhiêu', 'vehicle.getLifetimeCost'],
  ['tháng 10 tốn bao nhiêu tiền xăng', 'maintenance.expenseSummary'],
  ['total cost of the car in 2026', 'maintenance.expenseSummary'],
  ['trung bình một tháng tốn bao nhiêu xăng', 'maintenance.expenseSummary'],
  ['tuần này chạy bao nhiêu km', 'maintenance.expenseSummary'],
  ['lần đổ xăng gần nhất là khi nào', 'expense.summary'],
  ['thay nhớt hết bao nhiêu tiền', 'maintenance.expenseSummary'],
  ['駐車場代はいくら？', 'maintenance.expenseSummary'],
  ['đã ghi lần đổ xăng hôm qua chưa?', 'vehicle.getDaySummary'],
  ['hôm qua xe Rebel chạy mấy cây', 'vehicle.getDaySummary'],
  ['xe chạy được bao nhiêu km rồi', 'vehicle.getCurrentODO'],
  ['bh xe còn hạn ko', 'maintenance.getUpcoming'],
  ['khi nào tôi cần gia hạn bảo hiểm?', 'maintenance.getUpcoming'],
  ['bao giờ thay nhớt', 'maintenance.getUpcoming'],
  ['When do I need new tires?', 'maintenance.getUpcoming'],
  ['車検はいつ？', 'maintenance.getUpcoming'],
  ['mấy ngày nữa phải đổ xăng', 'fuel.predictNextRefuel'],
  ['am i gonna need gas this week', 'fuel.predictNextRefuel'],
  ['chắc chừng nào tui phải đổ xăng lại', 'fuel.predictNextRefuel'],
  ['今週中に給油必要？', 'fuel.predictNextRefuel'],
  ['when will I run out of gas', 'fuel.predictNextRefuel'],
  ['lần đổ sau hết bao nhiêu', 'fuel.predictNextRefuel'],
  ['what does 95 cost today', 'fuel.getCurrentPrices'],
  ['95 bữa nay nhiêu 1 lít', 'fuel.getCurrentPrices'],
  ['đổ 500k được mấy lít', 'fuel.getCurrentPrices'],
  ['đổ xăng ở đâu gần nhất', 'fuel.findNearbyStations'],
  ['trời mưa không', 'weather.getCurrent'],
  ['is my car ok to drive', 'vehicle.getRecentIssues'],
  ['xe tôi ổn ko', 'vehicle.getRecentIssues'],
  ['any warnings or problems with my car right now', 'vehicle.getRecentIssues'],
  // It runs, so that no jump start helps.
  ['xe cứ giật giật đạp ga không lên', 'vehicle.getRecentIssues'],
  ['car has no power when i press the gas', 'vehicle.getRecentIssues'],
  ['走ってたら急にガクガクして力が出ない', 'vehicle.getRecentIssues'],
  ['đèn vàng hình cái động cơ sáng lên là bị gì', 'vehicle.readDTC'],
  ['黄色いエンジンの形のランプが点いた', 'vehicle.readDTC'],
  ['hôm qua mình chạy những đâu', 'vehicle.getDaySummary'],
  ['昨日どこ走ったっけ', 'vehicle.getDaySummary'],
  ['how far did I go on my last trip', 'vehicle.getDaySummary'],
  ['từ lúc đổ xăng lần cuối tới giờ chạy đc nhiêu km', 'expense.summary'],
  ['オイル変えたのいつだっけ', 'maintenance.expenseSummary'],
  ["don't save anything, just tell me what 40 litres would cost today", 'fuel.getCurrentPrices'],
  ["how's my car doing", 'vehicle.getRecentIssues'],
  ['p0301 có nguy hiểm không', 'knowledge.explainDTC'],
  ['còn bao nhiêu xăng', 'vehicle.getFuelLevel'],
  ['xe có hao xăng không', 'vehicle.getFuelConsumptionHealth'],
  ['xe tôi ăn mấy lít một trăm cây', 'vehicle.getFuelConsumptionHealth'],
  ['đi 300 cây thì tốn mấy lít xăng', 'fuel.getCurrentPrices'],
  ['cost of fuel from saigon to nha trang 430 km', 'fuel.getCurrentPrices'],
  ['実家まで350キロ、ガソリン代どれくらい？', 'fuel.getCurrentPrices'],
  ['do i have enough gas to last the week', 'vehicle.getFuelLevel'],
  ['did I add 300k gas today?', 'vehicle.getDaySummary'],
  ['was november more expensive than december?', 'maintenance.expenseSummary'],
  ['Am I burning more gas than usual?', 'vehicle.getFuelConsumptionHealth'],
  ['bao gio phai dang kiem lai vay', 'maintenance.getUpcoming'],
  ['bình ắc quy còn ngon không', 'vehicle.getBatteryVoltage'],
  ['pin xe còn bao nhiêu phần trăm', 'vehicle.getBatteryVoltage'],
  ['How much battery is left?', 'vehicle.getBatteryVoltage'],
  ['バッテリーの残量は？', 'vehicle.getBatteryVoltage'],
  ['tháng này so với tháng rồi tiền xăng tăng hay giảm', 'expense.summary'],
  ['E5 với 95 cái nào rẻ hơn', 'fuel.getCurrentPrices'],
  ['is my Rebel ok', 'vehicle.getRecentIssues'],
  ['xe đang chạy mấy km/h', 'vehicle.getSpeed'],
  ['今何キロで走ってる?', 'vehicle.getSpeed'],
  ['đừng ghi, cho hỏi giá dầu', 'fuel.getCurrentPrices'],
  ['thế còn tháng 11?', 'maintenance.expenseSummary'],
  ['xăng dầu tháng 10 hết bao nhiêu tiền', 'maintenance.expenseSummary'],
  ['nhớt này thay mấy tháng rồi', 'maintenance.expenseSummary'],
  ['chạy 100 cây tốn bao nhiêu tiền xăng', 'fuel.getCurrentPrices'],
  ['how much range have I got', 'fuel.predictNextRefuel'],
  // With slips, slang, and as one talks.
  ['xăg thág này hết bn r', 'expense.summary'],
  ['how much have i spnet on repiars', 'maintenance.expenseSummary'],
  ['insurence expiry?', 'maintenance.getUpcoming'],
  ['xe Rebel uống xăng dữ không', 'vehicle.getFuelConsumptionHealth'],
  ['hey, what work was done on the car in June?', 'maintenance.expenseSummary'],
  ['ủa sao xe báo đèn vàng vậy ta', 'vehicle.readDTC'],
  ['がそりんあとどれくらい', 'vehicle.getFuelLevel'],
  ['1リットルで何キロ走る？', 'vehicle.getFuelConsumptionHealth'],
  ['whats my avg fuel consumption', 'vehicle.getFuelConsumptionHealth'],
  ['wat services are coming up', 'maintenance.getUpcoming'],
  ['がそりんだい 12がつ いくら', 'expense.summary'],
  ['十二月のガソリン代', 'expense.summary'],
  ['先月の給油ぜんぶでなんリッター？', 'expense.summary'],
  ['故障コード消えてる？', 'vehicle.readDTC'],
  ['今年中にやらなきゃいけない整備は？', 'maintenance.getUpcoming'],
  ['先月なんぼ車に金かけてんねん', 'maintenance.expenseSummary'],
  ['先月の燃料費を知りたいのですが', 'expense.summary'],
  ['タイヤ替えてどんくらい経つ？', 'maintenance.expenseSummary'],
  ['オドメーターの数字は？', 'vehicle.getCurrentODO'],
  ['bình ắc quy còn khoẻ không', 'vehicle.getBatteryVoltage'],
  ['how much charge has my EV got left?', 'vehicle.getBatteryVoltage'],
  ['充電あと何パーセント？', 'vehicle.getBatteryVoltage'],
  ['when did I last charge?', 'maintenance.expenseSummary'],
  ['bao h phải thay nhớt', 'maintenance.getUpcoming'],
  ['trong bình còn mấy lít', 'vehicle.getFuelLevel'],
  ['who did my last oil change', 'maintenance.expenseSummary'],
  ['am i burning more fuel than i should', 'vehicle.getFuelConsumptionHealth'],
  ['có hao hơn hãng nói ko', 'vehicle.getFuelConsumptionHealth'],
  ['what does one km cost me', 'vehicle.getLifetimeCost'],
  ['how much should i put in for the next tank', 'fuel.predictNextRefuel'],
  ['xe có khỏe ko', 'vehicle.getRecentIssues'],
  ['is my car ok overall?', 'vehicle.getRecentIssues'],
  ['con xe máy thì uống bao nhiêu xăng', 'vehicle.getFuelConsumptionHealth'],
  ['what does the motorbike burn', 'vehicle.getFuelConsumptionHealth'],
  ['will I need gas soon', 'fuel.predictNextRefuel'],
  ['when do I have to get the car inspected', 'maintenance.getUpcoming'],
  ["don't save this, what would 10 litres cost at the last price", 'fuel.getCurrentPrices'],
  ['thay nhông sên dĩa hết bao nhiêu', 'maintenance.expenseSummary'],
  ['nếu đổ 200k thì đi được bao xa', 'fuel.getCurrentPrices'],
  ['エンジンかかりにくいんだけど何で?', 'vehicle.getRecentIssues'],
])('"%s" asks %s', (said, tool) => {
  // Just the tool is compared, not its input. As doneFor feeds in the prices,
  // fuel.getCurrentPrices means here that Kivo spoke once it had them and did not go on to save a
  // refuel.
  expect(doneFor(said)[0]).toBe(tool)
})

// The amount the user names goes into the input of the price lookup, and the tool sends back the
// matching other amount for each fuel: litres for a sum of money, money for a number of litres.
test.each([
  ['500k thì được mấy lít', 'vi', {tong_tien: 500000}, 'tong_lit', 'Xăng RON 95 22,2 L.'],
  ['ガソリン20リットルでいくら？', 'ja', {so_lit: 20}, 'tong_tien', 'ガソリン RON 95 22,2đ。'],
] as const)('"%s" is worked out at the price of today', (said, language, input, field, told) => {
  const step = {call: 'fuel.getCurrentPrices', input: expect.objectContaining(input)}
  expect(nextStep([user(said)], TOOLS, reader)).toEqual(step)
  // The computed key puts 22.2 under tong_lit for the first row and under tong_tien for the
  // second. In the second it is plainly not 20 litres at 22510, so the expected "22,2đ" proves
  // that the reply repeats the tool's figure and does no sum of its own.
  const fuel_types = [{ten: 'Xăng RON 95', gia_hien_tai: 22510, [field]: 22.2}]
  const outcomes = {'fuel.getCurrentPrices': {status: 'ok', fuel_types}}
  // Plays the same question to its end in the row's language. The Japanese row also checks that
  // the fuel's Vietnamese name is put into Japanese, while the decimal comma and the đ stay.
  expect(answered(said, outcomes, language)).toContain(told)
})

// Many of these are one word away from a question that has a tool. "tuần này chạy bao nhiêu km" is
// answered above, but with "cuối" in front it asks about the weekend, and there is no month 13.
// Answering the nearer question instead would give a true figure for something that was not asked.
test.each([
  'không có bảo hiểm xe bị phạt bao nhiêu',
  'dung tích bình xăng bao nhiêu',
  'đi Đà Lạt hết bao nhiêu tiền xăng',
  'no seatbelt fine?',
  'nửa đầu tháng 12 đổ xăng bao nhiêu',
  'thay nhớt loại nào',
  'áp suất lốp bao nhiêu',
  'tiệm sửa xe gần đây',
  // A word that Kivo can't follow changes all of them.
  'tháng 13 tốn bao nhiêu',
  'cuối tuần này chạy bao nhiêu km',
  'how much gas since I moved house',
  'how much did my wife spend on gas',
  '妻の名前は？',
  'mai có mưa không',
  'giá xăng tuần sau tăng không',
  'How far is it to Hanoi?',
  'How much is my car worth?',
  "What's the most expensive car in the world?",
  'What should I cook tonight?',
])('"%s" is nothing that a tool knows', said => {
  // The empty list shows that no tool is called. How Kivo declines is left open.
  expect(doneFor(said)).toEqual([])
})

// Orders and periods outside the tools' reach, for which the reply must say what can be done
// instead. A row holds one sentence or a list of them.
test.each([
  ['how far did I drive the day before yesterday', 'hoặc theo tuần, tháng, năm'],
  ["don't remind me about tires anymore", 'chỉ ghi được'],
  ['dừng nhắc thay nhớt nữa', 'chỉ ghi được'],
  ['nhắc tôi thay nhớt sau 2000 km', 'chỉ ghi được'],
  ['remind me to change the oil in 2000 km', 'chỉ ghi được'],
  ['2000km後にオイル交換を思い出させて', 'chỉ ghi được'],
  [['add a car wash, 60k, yesterday', 'actually it was the day before yesterday'], 'chỉ ghi được'],
  [['昨日洗車した、5万ドン', '違う、6万'], 'chỉ ghi được'],
])('"%s" is told what Kivo can do: %s', (said, told) => {
  // Wrapping and flattening turns a single sentence and a list into the same thing, so both kinds
  // of row go through talkOf. The talk is asked for one step, and that has to be a reply already.
  const step = nextStep(talkOf(...[said].flat()), TOOLS, reader)
  expect(step).toEqual({say: expect.stringContaining(told)})
  // The app shows no figure that no tool gave.
  expect(step).not.toEqual({say: expect.stringMatching(/\d/)})
})

// Periods written out in words have to lead to the same tool as their figures: "ba mươi ngày qua"
// and "last thirty days" count like "30 ngày qua" above, and "từ trước tới giờ" is the whole life
// of the car.
test.each([
  ['tổng chi phí ba mươi ngày qua', 'maintenance.expenseSummary'],
  ['tổng chi phí từ trước tới giờ', 'vehicle.getLifetimeCost'],
  ['how far did I drive in the last thirty days', 'maintenance.expenseSummary'],
])('what Kivo offers to tell is known: %s', (said, tool) => {
  expect(doneFor(said)[0]).toBe(tool)
})

// Short sentences that lean on earlier ones. A follow-up may swap one part and keep the rest:
// after fuel for this month, "còn tháng trước?" keeps the fuel and changes the month. "And the
// month before?" after last month means November, which needs maintenance.expenseSummary rather
// than expense.summary. A sentence that is whole in itself drops the old subject.
test.each([
  [
    ['năm ngoái tốn hết bao nhiêu tiền cho cái xe', 'riêng tiền sửa chữa thôi'],
    'maintenance.expenseSummary',
  ],
  [['total cost of the car last year', 'just repairs'], 'maintenance.expenseSummary'],
  [['tháng này tốn bao nhiêu tiền xăng', 'còn tháng trước?'], 'expense.summary'],
  [['hôm nay chạy bao nhiêu km', 'hôm qua thì sao'], 'vehicle.getDaySummary'],
  [['khi nào thay nhớt', 'còn lốp?'], 'maintenance.getUpcoming'],
  [['giá xăng hôm nay', 'còn dầu diesel?'], 'fuel.getCurrentPrices'],
  [['xe đang bị lỗi gì', 'cái đầu tiên có nguy hiểm ko, chạy tiếp được k'], 'vehicle.readDTC'],
  // These begin anew.
  [['P0420 là gì', 'bình ắc quy bao nhiêu vôn'], 'vehicle.getBatteryVoltage'],
  [['xe ngốn bao nhiêu tháng này', 'từ trước tới giờ đổ xăng mấy lần'], 'expense.summary'],
  [['đổ 300k', 'xe đang 49250 km'], 'odometer.create'],
  [['P0420 là gì', 'sửa hết bao nhiêu'], 'knowledge.explainDTC'],
  [['what does P0420 mean', 'is it expensive to fix?'], 'knowledge.explainDTC'],
  [['what does P0420 mean', 'how bad is it?'], 'knowledge.explainDTC'],
  [['lần cuối thay nhớt là khi nào', 'lúc đó odo bao nhiêu?'], 'maintenance.expenseSummary'],
  [['最後にオイル交換したのいつ', 'その時何キロだった？'], 'maintenance.expenseSummary'],
  [['when did I last change the oil', 'odometer then?', 'and now?'], 'vehicle.getCurrentODO'],
  [['P0420 là gì', 'gần đây có chỗ nào sửa xe không'], undefined],
  // Another code may forbid it.
  [['P0420 có nặng không', 'vậy có đi xa được không'], 'vehicle.getRecentIssues'],
  [['P0420 là gì', 'có đi xa được không', 'sửa hết bao nhiêu'], 'knowledge.explainDTC'],
  [['xe có lỗi gì không', 'chạy tiếp được không hay phải ra tiệm'], 'vehicle.getRecentIssues'],
  [['when did I last fill up', 'where did I fill up'], 'expense.summary'],
  [['lần cuối đổ xăng khi nào', 'cây xăng gần đây ở đâu'], 'fuel.findNearbyStations'],
  [['bao giờ đổ xăng', 'hết bao nhiêu?'], 'fuel.predictNextRefuel'],
  [['今月のガソリン代は？', '1kmあたりいくら？'], 'vehicle.getLifetimeCost'],
  [['ghi đổ xăng', '300k'], 'fuel.create'],
  [['đổ 300k hôm qua', 'không, hôm kia'], 'fuel.create'],
  [['bữa hổm đổ 300k', 'hôm 28'], 'fuel.create'],
  [['đổ 300k xăng hôm Noel', '25/12'], 'fuel.create'],
  [['Ghi công-tơ-mét xe tôi', '49260'], 'odometer.create'],
  [['odometer was 49,300', 'no I meant 49,350'], 'odometer.create'],
  [['đổ 300k', 'tháng này tốn bao nhiêu tiền xăng?'], 'expense.summary'],
  [
    ['How much did I spend on gas last month?', 'and the month before?'],
    'maintenance.expenseSummary',
  ],
  [['先月のガソリン代は？', 'その前の月は？'], 'maintenance.expenseSummary'],
  [['tháng trước đổ xăng hết bao nhiêu', 'tháng trước đó thì sao'], 'maintenance.expenseSummary'],
  [['thang 10 sua xe het may trieu', 'sửa những gì vậy'], 'maintenance.expenseSummary'],
  [
    ['What has this car cost me since I bought it?', 'and how much of that was repairs?'],
    'vehicle.getLifetimeCost',
  ],
  [['từ lúc mua xe tốn bao nhiêu', 'Rebel thì sao'], 'vehicle.getLifetimeCost'],
  [['đổ 17 lít 380k, tip 20k', '17 lít 380k'], 'fuel.create'],
  [['vợ mình đổ 300k', 'ghi đi'], 'fuel.create'],
  [['my friend filled 30 liters for 600k', 'yes'], 'fuel.create'],
  [['đổ 200k', 'log 150k for the Rebel, not full'], 'fuel.create'],
  [
    ['từ tháng 10 tới giờ đổ xăng hết bao nhiêu', 'tháng nào ít nhất'],
    'maintenance.expenseSummary',
  ],
  [['オイルいつ替えた？', 'どこの店？', 'じゃあ次はいつ？'], 'maintenance.getUpcoming'],
  [
    ['lần cuối thay nhớt khi nào', 'ai làm', 'rồi bao giờ phải thay tiếp'],
    'maintenance.getUpcoming',
  ],
  [['Rebel tháng này đổ mấy lần', 'lần cuối là hôm nào'], 'expense.summary'],
  [
    ['thay nhớt khi nào', 'xe đi được bao nhiêu km', 'còn con Rebel thì sao'],
    'vehicle.getCurrentODO',
  ],
])('%j goes on with %s', (said, tool) => {
  // The earlier turns were answered with "…" alone, so the subject is worked out again from what
  // the user said. Where the row names undefined, the list must be empty, meaning that no tool
  // fits.
  expect(doneFor(...said)[0]).toBe(tool)
})

// Each row wraps its sentences in one more array, so that the test receives them as a single list.
// The last of the three asks for the distance since the refuel, which no single result holds.
test.each([
  [['lần cuối đổ xăng khi nào', 'lúc đó giá xăng bao nhiêu', 'từ đó tới giờ đi được nhiêu cây']],
  [['when did I last fill up', 'how much was it', 'how far have I gone since']],
  [['最後に給油したのいつ？', 'どこで？', 'それから何キロ走った？']],
])('how far it came since a refuel is told by both odometers: %j', said => {
  // The refuel's own reading, 48932, is one end of the distance. The other end is the reading of
  // today.
  const last = {ngay: '2026-12-29', odometer: 48932, gia_lit: 22460}
  // Appended after the last question, so Kivo has already looked up the refuel when it is asked
  // for its next step.
  const known = called('expense.summary', {status: 'ok', all_time: {last}}, {})
  // With one reading known, the second has to be fetched before anything is said. toMatchObject
  // leaves the input of that call open, and the distance itself is not checked here.
  expect(nextStep([...talkOf(...said), ...known], TOOLS, reader)).toMatchObject({
    call: 'vehicle.getCurrentODO',
  })
  // Which was the one before, no tool knows.
  expect(doneFor(...said, 'còn lần trước đó nữa')).toEqual([])
  // Going back one refuel further has to end without a tool, in English as in Vietnamese. The
  // result holds just the last refuel, and its figures must not be passed off as those of the one
  // before.
  expect(doneFor(...said, 'and the time before that')).toEqual([])
})

// Once fuel.create has ended with "ok", a bare figure or a correction refers to that entry. Taking
// it for an order would log the same refuel twice.
test.each([
  '120k',
  'no, 30',
  'nope, 26L',
  '14 lít',
  'à nhầm, đổ 350k',
  'à, đổ đầy bình đấy nhé',
  'やっぱり15リットル',
])('a refuel that was saved is none anew with "%s"', said => {
  // The talk up to the saved refuel: the order, the call and its "ok". It is this status in the
  // result that marks the refuel as done.
  const saved = [user('đổ 5 lít hết 110k'), ...called('fuel.create', {status: 'ok'})]
  const answer = {role: 'assistant', content: 'Đã lưu.'} as const
  const once = [...saved, answer, user(said)]
  // Kivo points the user to the entry in the app instead of calling a tool again.
  expect(nextStep(once, TOOLS, reader)).toEqual({say: expect.stringContaining('mở lần ghi đó')})
  // A second correction in a row. By now another turn lies between it and the saved refuel, and
  // the record must still count as made.
  const twice = [...once, answer, user('14 lít')]
  expect(nextStep(twice, TOOLS, reader)).toHaveProperty('say')
})

// The app can refuse a refuel and give its reason, and the question that follows has to fit that
// reason: litres if amounts are lacking, the sum in đồng if it was paid in another currency.
test.each([
  [{reason: 'missing_amounts'}, /^Bạn đổ bao nhiêu lít\?$/],
  [{reason: 'other_currency', currency: 'VND'}, /là bao nhiêu đồng\?$/],
])('asks for what the app misses in a refuel paid in dollars: %j', (missing, told) => {
  // The row is spread into the outcome, so reason and currency stand beside the status, where
  // nextStep reads them.
  const outcome = {status: 'invalid_input', ...missing}
  const messages = [user('put 9 bucks in the bike'), ...called('fuel.create', outcome)]
  // The first pattern is anchored at both ends, so the question is the whole reply. The second is
  // anchored at its end alone and leaves open how the sum in dollars is repeated.
  expect(nextStep(messages, TOOLS, reader)).toEqual({say: expect.stringMatching(told)})
})

/**
 * Two reminders that fell due on 2026-12-30, three days before the reader's date, both with the
 * overdue status. This gives the questions about overdue work something to tell.
 */
const DUE = ['Thay nhớt', 'Thay lọc gió'].map(hang_muc => ({
  reminder: {hang_muc, loai: 'bao_duong'},
  eval: {status: 'qua_han', predicted_due_date: '2026-12-30'},
}))
/**
 * Tools whose content matters to the sentences below. They keep these outcomes whatever status a
 * test passes in; a tool that is not listed here gets a bare status.
 */
const TOLD: Record<string, object> = {
  'fuel.getCurrentPrices': PRICES,
  'maintenance.getUpcoming': {status: 'ok', reminders: {data: DUE}},
}

/** What Kivo does and says about the last of some sentences, where each order ends with that status. */
function lastSteps(status: string, ...said: readonly string[]) {
  // One list is shared by the sentences and grows as they are played, so a later sentence sees the
  // earlier ones together with the calls and results they led to.
  const messages: Message[] = []
  return said.map(text => {
    messages.push(user(text))
    const steps = [nextStep(messages, TOOLS, reader)]
    // Goes on while the newest step is a call: its result is written into the talk and the next
    // step asked for. The loop ends when Kivo speaks, so the last recorded step is a reply.
    for (let step = steps[0]; step && 'call' in step; step = steps.at(-1)) {
      messages.push(...called(step.call, TOLD[step.call] ?? {status}, step.input))
      steps.push(nextStep(messages, TOOLS, reader))
    }
    // Closes the turn with a reply that tells nothing. Without it two sentences of the user would
    // follow each other as if they were one turn.
    messages.push({role: 'assistant', content: '…'})
    // The earlier sentences are played for the history they leave. Just the steps of the last one
    // are handed back.
    return steps
  })[said.length - 1]
}

/** Each has all that it needs, so that nothing that was said before may change it. */
const WHOLE = [
  'đổ xăng',
  'đổ 300k ở Petrolimex odo 49200',
  'odo 49150',
  'rửa xe 60k',
  'hôm qua ăn phở hết 80k',
  'car wash 80000',
  'my insurance cost 480k right?',
  'what does P0420 mean',
  'is the car ok to drive',
  "when's my next oil change",
  "what's overdue",
  'có gì quá hạn không',
  '今日のガソリン価格',
]
// Runs with both endings because a cancelled order is still open to correction while a saved one
// is not, and neither may colour a sentence that needs nothing from before. The 13 sentences give
// 156 ordered pairs of different ones for each status.
test.each(['ok', 'cancelled'])(
  'a whole sentence is no other after one that ended with "%s"',
  status => {
    // The yardstick: what Kivo does and says when the sentence opens a new talk.
    const alone = new Map(WHOLE.map(said => [said, lastSteps(status, said)]))
    for (const before of WHOLE) {
      // The same sentences again, each in a talk of its own right after the earlier one, so they
      // do not influence one another.
      const after = new Map(WHOLE.map(said => [said, lastSteps(status, before, said)]))
      // The same sum again may be a correction.
      after.set(before, alone.get(before))
      // The earlier sentence stands on both sides of the comparison without deciding it. It is
      // there so that a failure names the sentence that left its mark.
      expect({before, after}).toEqual({before, after: alone})
    }
  },
)

/** What was spoken of before, with all that may be left open after it. */
const BEFORE = [
  ['đổ 300k đầy bình'],
  ['I put in 300k', 'no wait, 350k'],
  ['odo 49350'],
  ['tháng trước tốn bao nhiêu tiền xăng'],
  ['what did repairs cost last year'],
  ['保険の期限はいつ'],
  ['P0420 là gì'],
  ['any trouble codes'],
  ['燃費はどれくらい'],
  ['when did I last change the oil'],
  ['lần cuối đổ xăng khi nào'],
  ['今日のガソリン価格は'],
  ['how far did I drive yesterday'],
  ['how many km on the Rebel'],
  ['why is the sky blue'],
]
// Questions that sound loose or open-ended yet are complete. None may take a period, a part or a
// vehicle from the talk before it, in any of the three languages.
test.each([
  'how much have i spent on this car in total',
  'what did the car cost last year',
  'total damage for november',
  'average monthly cost',
  'which month was the most painful one',
  'is anything up with the car',
  "how's my car doing",
  'how much has she run',
  "there's a light that won't go off",
  'when does my insurance run out',
  'when do I need to take it for inspection',
  'how long until I need the pump',
  'does anything want doing soon',
  'any trouble codes',
  "what happens if I don't change the oil",
  'where can I park',
  'is there a car wash nearby',
  'xe có hao xăng không',
  'chi phí xe tháng trước',
  'trung bình mỗi tháng tốn bao nhiêu',
  'bao lâu nữa hết xăng',
  'xăng này đủ xài mấy ngày',
  'có gì bị trễ không',
  'thay nhớt hôm nào',
  'lần cuối đổ xăng khi nào',
  'đăng kiểm còn mấy ngày nữa',
  'xe có báo lỗi gì không',
  'giá xăng hôm nay',
  'trễ đăng kiểm thì sao',
  '今の走行距離は?',
  '切れたらどうなるの',
  '近くに駐車場ある？',
  '空になるまで何キロ',
  '今のガソリンでどこまで行ける',
  '車の具合どう',
  '車検いつまで？',
  '去年は何を直してもらった',
  'エンジン警告灯がついてるんだけど',
  'スタンドの価格どうなってる',
])('"%s" is asked of the same after whatever was spoken of', said => {
  // Steps in a fresh talk, replies included. Tools that are not in TOLD answer with a bare "ok",
  // so the comparison is mostly about which tools are called, with which input and in which order.
  const alone = lastSteps('ok', said)
  // Collects the earlier talks that change something instead of stopping at the first, so a
  // failure lists them together. isDeepStrictEqual is stricter than toEqual: an input key that
  // holds undefined differs from one that is absent.
  const others = BEFORE.filter(
    before => !isDeepStrictEqual(lastSteps('ok', ...before, said), alone),
  )
  expect(others).toEqual([])
})

test.each([
  ['cancelled', 'add 300k gas at PVOIL', 'no, 320k', {tong_tien: 320000, cay_xang: 'PVOIL'}],
  // Of the two figures, the one that it is nearer to.
  ['cancelled', 'đổ 650k odo 48.400', 'không phải, 48.300', {tong_tien: 650000, odometer: 48300}],
  ['cancelled', 'đổ 60k odo 49.300', 'không, 50k', {tong_tien: 50000, odometer: 49300}],
  ['cancelled', 'đổ 650k odo 48.400', 'odo 48.300 mới đúng', {odometer: 48300}],
  ['cancelled', 'fill 650k odo 48400', 'the odometer was 48300', {odometer: 48300}],
  ['cancelled', '65万ドン給油、メーター48400', 'いや、48300', {tong_tien: 650000, odometer: 48300}],
  ['ok', 'add 300k gas', 'and 250k on the 30th', {tong_tien: 250000, ngay: '2026-12-30'}],
  ['ok', 'đổ 300k', '15 lít 340k hôm qua', {so_lit: 15, tong_tien: 340000, ngay: '2027-01-01'}],
  ['ok', 'hôm qua đổ xăng', 'đổ 350k', {tong_tien: 350000, ngay: '2027-01-01'}],
])('once an order ended with "%s", "%s" and then "%s" is another', (status, order, more, input) => {
  const steps = lastSteps(status, order, more)
  // toContainEqual accepts the call at any place among the steps, since a price lookup may come
  // before it and a reply comes after it.
  expect(steps).toContainEqual({call: 'fuel.create', input: expect.objectContaining(input)})
})

// The first sentence mentions a full tank but is too unclear to save. The second is a refuel of
// another day with its own sum, and must not inherit the full tank from it.
test.each([
  ['đổ đầy bình 500 rưỡi', 'hôm qua tui đổ 250k'],
  ['満タン50万ドン、洗車8万ドン', 'おととい20万ドン給油した'],
])('"%s" leaves no full tank to "%s"', (unclear, said) => {
  const [first, second] = [doneFor(unclear), doneFor(unclear, said)]
  // Both halves matter: the unclear sentence leads to no tool by itself, and the second one does
  // become a refuel. Without the second half, the check for the absent field would prove nothing
  // about a saved input.
  expect([first, second[0]]).toEqual([[], 'fuel.create'])
  expect(second[1]).not.toHaveProperty('is_full_tank')
})

/** What Kivo says in the end, if the tools tell this. */
function answered(
  said: string | string[],
  told: Record<string, object>,
  language: Language = 'vi',
): string {
  // Takes one sentence or several. The earlier ones are answered with "…", unlike in lastSteps,
  // where the tools of earlier sentences are played too.
  const messages = talkOf(...[said].flat())
  for (;;) {
    // The language given here replaces the one of the fixed reader; date, country, currency and
    // vehicles stay as they are.
    const step = nextStep(messages, TOOLS, {...reader, language})
    if ('say' in step) return step.say
    // A tool the test did not provide for reports that it is unavailable. An answer can therefore
    // hold no figures but those the test handed in or the user said, and a call to an unexpected
    // tool shows up in the reply.
    messages.push(...called(step.call, told[step.call] ?? {status: 'unavailable'}, step.input))
  }
}

// The second question names no refuel outright, just "lần đó" or a number of litres put in. It
// must be read as the one spoken of, not as the total of a month or as an order to save.
test.each([
  ['lần cuối đổ xăng là khi nào', 'lần đó đổ mấy lít'],
  ['最後に給油したのいつ', '何リットル入れた？'],
])('after "%s", "%s" is asked of that refuel', (first, then) => {
  const told = {status: 'ok', all_time: {last: {ngay: '2026-12-29', tong_lit: 21}}}
  const talk = [user(first), {role: 'assistant', content: '…'} as const, user(then)]
  const step = nextStep([...talk, ...called('expense.summary', told, {})], TOOLS, reader)
  // Day and litres have to stand in the same reply, in this order. The pattern leaves the rest of
  // the date and whatever is between them open.
  expect(step).toEqual({say: expect.stringMatching(/Lần đổ gần nhất: 29.*21 L/)})
})

// "The second one" refers to a list in Kivo's own answer, so here the reply of the assistant has
// to be read as well as the user's words.
test.each([
  ['any trouble codes', 'what does the second one mean'],
  ['xe có lỗi gì không', 'cái thứ hai là gì'],
  ['エラーコードある？', '2つ目は何？'],
])('after "%s", "%s" is asked of the code that was told', (first, then) => {
  // The reply comes as a list of text blocks rather than a plain string, the other form that a
  // message can have. Its second code is P0420, and that one must go into the input.
  const content = [{type: 'text', text: 'Mã lỗi: P0301, P0420, P0456.'}]
  const step = nextStep([user(first), {role: 'assistant', content}, user(then)], TOOLS, reader)
  expect(step).toEqual({call: 'knowledge.explainDTC', input: {code: 'P0420'}})
})

/**
 * One piece of work in the form the log uses. The field loai sorts it into a group; tyres have a
 * group apart from repairs, which decides what counts as a repair in the tests below.
 */
const TYRES = {hang_muc: 'Thay lốp', hang_muc_label: 'Thay lốp', loai: 'lop', times: 1, cost: 640}
const DENT = {hang_muc: 'Gò cản', hang_muc_label: 'Gò cản', loai: 'sua_chua', times: 1, cost: 50}
const WASHES = {hang_muc: 'Rửa xe', hang_muc_label: 'Rửa xe', loai: 'rua_xe', times: 3, cost: 270}
/**
 * The same wash as a single month tells it, once for 90, where the year 2026 has three for 270.
 */
const WASH = {...WASHES, times: 1, cost: 90}
/**
 * A small log whose sums agree with each other. November's 900 is 200 for fuel and 700 for work,
 * and that 700 is 640 for tyres, 50 for the bumper and 10 for running costs. The usual month is
 * 2026 divided by twelve: 5000 gives 417, 16523 km gives 1377. Days, months and years stand side
 * by side in periods, told apart by their dates, and days_since marks how far back single days are
 * known.
 */
const COSTS = {
  status: 'ok',
  days_since: '2026-01-02',
  periods: [
    {from: '2027-01-01', to: '2027-01-31', total: 90, fuel: 0, service: 90, km: 20, works: [WASH]},
    {from: '2026-11-18', to: '2026-11-18', total: 640, fuel: 0, service: 640, works: [TYRES]},
    {
      ...{from: '2026-11-01', to: '2026-11-30', total: 900, fuel: 200, service: 700, km: 1362},
      l100: 6.3,
      types: [TYRES, DENT, {loai: 'phi_van_hanh', cost: 10}],
      works: [TYRES, DENT],
    },
    {from: '2026-10-01', to: '2026-10-31', total: 300, fuel: 300, service: 0, km: 1400, works: []},
    {from: '2027-01-01', to: '2027-12-31', total: 90, fuel: 0, service: 90, km: 20, works: [WASH]},
    {
      ...{from: '2026-01-01', to: '2026-12-31', total: 5000, fuel: 2000, service: 3000, km: 16523},
      ...{gia_lit: 23, least_refuel: {ngay: '2026-03-10', tong_tien: 41, tong_lit: 2, gia_lit: 20}},
      works: [TYRES, WASHES],
    },
  ],
  used_lately: {l100: 6.8},
  used_usually: {l100: 6.1},
  usual_month: {
    from: '2026-01-01',
    to: '2026-12-31',
    total: 417,
    fuel: 167,
    service: 250,
    km: 1377,
  },
  services_done: [
    {
      ...TYRES,
      ngay: '2026-11-18',
      odometer: 47056,
      is_odometer_estimated: true,
      place: 'Minh Phát',
    },
    {
      hang_muc: 'Cân chỉnh thước lái',
      hang_muc_label: 'Cân chỉnh thước lái',
      loai: 'bao_duong',
      ngay: '2026-11-18',
      place: 'Minh Phát',
      cost: 35,
    },
    {hang_muc: 'Rửa xe', hang_muc_label: 'Rửa xe', loai: 'rua_xe', ngay: '2026-10-06', cost: 90},
    {
      hang_muc: 'Kiểm tra má phanh',
      hang_muc_label: 'Kiểm tra má phanh',
      loai: 'bao_duong',
      ngay: '2026-05-26',
      cost: 12,
    },
  ],
}

// Besides plain lookups, these rows fix what a gap means. 19/11/2026 has no entry but lies after
// days_since, so nothing was spent; 18/11/2025 lies before it, so nothing is known. For the month
// with the fewest kilometres January 2027 is left out, as its 20 km come from a month barely
// begun, and November with 1362 wins. Work of the last garage visit is gathered by its day: tyres
// and alignment, both on 2026-11-18.
test.each([
  ['tháng 11 chạy bao nhiêu km và tốn bao nhiêu tiền xăng?', ['1.362 km', '200đ']],
  ['năm ngoái tốn hết bao nhiêu tiền cho xe', ['5.000đ']],
  ['what was the cheapest fillup last year', ['10/03/2026: 41đ, 2 L, 20đ một lít']],
  ['avg price per liter i paid last yr', ['23đ']],
  ['tháng 11 xe tiêu hao bao nhiêu', ['6,3 L/100km']],
  ['最近燃費わるくなってない？', ['tốn hơn trước. Gần đây: 6,8 L/100km']],
  ['vỏ xe thay bữa nào, hết nhiêu', ['18/11/2026', '640đ']],
  ['lần cuối rửa xe', ['06/10/2026']],
  ['how much did i pay at the garage last time', ['640đ', 'Cân chỉnh thước lái: 35đ']],
  ['最後の点検で何したっけ', ['640đ', 'Cân chỉnh thước lái: 35đ']],
  ['lần cuối bảo dưỡng làm những gì', ['640đ', 'Cân chỉnh thước lái: 35đ']],
  ['lần cuối bảo dưỡng hết bao nhiêu tiền', ['640đ', 'Cân chỉnh thước lái: 35đ']],
  [
    'tốn bao nhiêu từ tháng 10 đến tháng 12',
    ['Tháng 10', 'Tháng 11/2026 - Tổng cộng: 900đ', 'Tháng 12'],
  ],
  ['thay bugi hết bao nhiêu', ['không thấy khoản này']],
  ['tháng 3 tốn bao nhiêu', ['không có dữ liệu']],
  ['ngày 18/11 tôi chi gì', ['Tổng cộng: 640đ', 'Thay lốp: 640đ']],
  ['ngày 19/11 tôi chi gì', ['không ghi khoản chi nào']],
  // The log no longer tells single days of then.
  ['ngày 18/11/2025 tôi chi gì', ['không có dữ liệu']],
  ['what did I spend between 1 and 20 November', ['không tra được']],
  ['nửa năm qua sửa xe hết bao nhiêu', ['không tra được']],
  ['did it cost much in november', ['900đ']],
  [['tháng 11 tốn hết bao nhiêu', 'xăng chiếm bao nhiêu trong đó'], ['200đ']],
  ['năm ngoái rửa xe mấy lần, hết bao nhiêu', ['Rửa xe (3 lần): 270đ.']],
  ['tháng 11 sửa cái gì mắc nhất', ['Tốn nhất: Thay lốp: 640đ, Gò cản: 50đ.']],
  ['tháng 11 tốn nhiều nhất cho cái gì', ['Tốn nhất: Thay lốp: 640đ, Tiền nhiên liệu: 200đ']],
  ['tháng nào năm ngoái chạy nhiều nhất', ['Tháng 10/2026', '1.400 km']],
  ['trung bình một tháng tốn bao nhiêu', ['417đ']],
  ['tháng 11 sửa chữa hết bao nhiêu', ['Tháng 11/2026 - Lốp: 640đ, Sửa chữa: 50đ.']],
  ['tháng 11 sửa xe hết bao nhiêu, không tính lốp', ['Không tính các khoản đó - Gò cản: 50đ.']],
  ['thay lốp khi nào, ở đâu', ['18/11/2026 (ở mốc khoảng 47.056 km, Minh Phát)']],
  ["what I've spent this year... I mean 2026", ['Năm 2026 - Tổng cộng: 5.000đ']],
  ['tháng nào năm ngoái chạy ít nhất', ['Tháng 11/2026']],
  // The new year has begun, and something was paid in it.
  [
    'Which month cost the most?',
    ['(Tháng 10/2026 - Tháng 01/2027) - Tháng 11/2026 - Tổng cộng: 900đ'],
  ],
  ['一番お金がかかった月は?', ['Tháng 11/2026']],
  ['Which month did I spend the most on fuel?', ['Tháng 10/2026 - Tiền nhiên liệu: 300đ']],
  ['tháng nào chạy ít nhất', ['(Tháng 01/2026 - Tháng 12/2026) - Tháng 11/2026']],
  ['What did I spend the most on?', ['Năm 2027 - Tốn nhất: Rửa xe', 'Năm 2026 - Tốn nhất: Tiền']],
  [
    ['trung bình một tháng tốn bao nhiêu', 'tháng 11 so với tháng 10 tốn hơn hay ít hơn'],
    ['Tháng 11/2026 - Tổng cộng: 900đ', 'Tháng 10/2026 - Tổng cộng: 300đ'],
  ],
  [['when does my insurance run out', 'what did I pay for it'], ['không thấy khoản này']],
  ['lần cuối thay má phanh là khi nào', ['chưa ghi thay - Kiểm tra má phanh 26/05/2026']],
])('"%s" is answered from the log with %j', (said, parts) => {
  const answer = answered(said, {'maintenance.expenseSummary': COSTS})
  // The parts are looked for one by one, so their order in the answer and the words between them
  // are not checked.
  for (const part of parts) expect(answer).toContain(part)
})

// A quote and an inspection both name the tyres, and the quote even contains the words for
// changing them. Neither is a change.
test.each(['Báo giá thay lốp', 'Kiểm tra lốp'])(
  '"%s" is no last time that tires were changed',
  one => {
    // Dated after the other entries and put first in the list, so that picking the newest entry
    // that mentions tyres would give the wrong day.
    const newest = {...TYRES, hang_muc: one, hang_muc_label: one, ngay: '2026-12-20'}
    // A real change whose name also mentions a check, of the brakes. Skipping entries just because
    // "kiểm tra" occurs in them would lose this one and fall back to 18/11/2026.
    const both = {...TYRES, hang_muc: 'Thay lốp, kiểm tra phanh', ngay: '2026-12-01'}
    const costs = {...COSTS, services_done: [newest, both, ...COSTS.services_done]}
    const answer = answered('lần cuối thay lốp là khi nào', {'maintenance.expenseSummary': costs})
    // The answer uses the short label "Thay lốp", not the longer name of the entry, together with
    // the day of the real change.
    expect(answer).toContain('Lần gần nhất - Thay lốp 01/12/2026')
  },
)

// The tool gives the cost per kilometre twice: 9 for everything and 3 for fuel alone. The question
// decides which is told, and an electric vehicle has its 3 called charging instead of fuel.
test.each([
  ['What do I pay for gas per mile?', {}, 'Tiền nhiên liệu trung bình: 3đ.'],
  ['1キロあたりの充電費は？', {is_electric: true}, 'Tiền sạc trung bình: 3đ.'],
  ['mỗi km tốn bao nhiêu', {}, ': 9đ.'],
])('"%s" tells the cost that is asked for', (said, vehicle, cost) => {
  const costs = {status: 'ok', total: 900, fuel: 300, per_km: 9, fuel_per_km: 3, ...vehicle}
  // The pattern is tied to the end of the reply, so the cost that was asked for is the last thing
  // said. What comes before it is left open.
  expect(answered(said, {'vehicle.getLifetimeCost': costs})).toMatch(new RegExp(`${cost}$`))
})

/**
 * The three replies keep apart the charge of the drive battery, the voltage of the 12 V battery,
 * and the admission that the charge is all that can be read of the drive battery.
 */
const CHARGE = 'Pin xe (%): 78.'
const SMALL_BATTERY = 'Ắc-quy 12V (V): 14,3.'
const ONLY_CHARGE = 'Về pin xe, mình chỉ đọc được còn bao nhiêu phần trăm.'
// Null and undefined mean different things here. Null is kept in the result and stands for a car
// that does not tell its charge, so Kivo says so. Undefined drops out of the JSON, and the
// question falls back to the 12 V battery. Questions about health or high voltage get neither 78
// nor 14.3, as neither figure answers them.
test.each([
  ['バッテリーの残量は？', 78, CHARGE],
  ['バッテリーの残量は？', null, 'Xe không cho biết pin còn bao nhiêu.'],
  ['バッテリーの残量は？', undefined, SMALL_BATTERY],
  ['バッテリーの電圧は?', 78, SMALL_BATTERY],
  ['What is the voltage of the 12 V battery?', 78, SMALL_BATTERY],
  ['Ắc quy 12 V còn khoẻ không?', 78, SMALL_BATTERY],
  ['battery health?', 78, ONLY_CHARGE],
  ['バッテリーの健全度は?', 78, ONLY_CHARGE],
  ['battery SOH', 78, ONLY_CHARGE],
  ['Điện áp pin cao áp?', 78, ONLY_CHARGE],
])('no value of a battery stands for another: "%s" with a charge of %s', (said, charge, told) => {
  const read = {status: 'ok', battery_voltage: 14.3, battery_charge_pct: charge}
  // The whole reply is compared, so a second value added beside the right one would fail.
  expect(answered(said, {'vehicle.getBatteryVoltage': read})).toBe(told)
})

// Two tools cannot reach the car, but the health score still holds what was read earlier. The
// reply has to give both: that there is no link now, and the stored value.
test.each([
  ['xe có lỗi gì không', /chưa kết nối.*P0420/],
  ['nước làm mát bao nhiêu độ', /chưa kết nối.*90 °C.*lần trước/],
])('without a link Kivo tells what the car said last: %s', (said, expected) => {
  const organs = [
    {key: 'engine', label: 'Mã lỗi', verdict: 'Nên theo dõi', detail: 'P0420'},
    {key: 'cooling', label: 'Làm mát', verdict: 'Tốt', detail: '90 °C'},
  ]
  // The reason matters, not just the status: it lets Kivo say that the car is not connected.
  const unlinked = {status: 'unavailable', reason: 'ble_disconnected'}
  const told = {
    'vehicle.readDTC': unlinked,
    'vehicle.getCoolant': unlinked,
    'vehicle.getHealthScore': {status: 'ok', organs},
  }
  // The patterns ask for the lack of a link before the old value, so that the driver does not take
  // it for a fresh reading. For the coolant, "lần trước" must follow the figure as well.
  expect(answered(said, told)).toMatch(expected)
})

// These sound like questions about a due date or an earlier replacement, but what decides whether
// a battery needs changing is how it charges.
test.each([
  'do I need a new battery',
  'có cần thay ắc quy chưa',
  'thay bình ắc quy được chưa',
  'バッテリー交換した方がいい？',
])('"%s" is answered by how it charges', said => {
  const organs = [{key: 'battery', label: 'Ắc quy', verdict: 'Sạc yếu'}]
  // The reminders and the log are there but empty, so they can be asked without yielding an
  // answer. The verdict has to come from the health score.
  const told = {
    'vehicle.getHealthScore': {status: 'ok', organs},
    'maintenance.getUpcoming': {status: 'ok', reminders: {data: []}},
    'maintenance.expenseSummary': {status: 'ok', services_done: []},
  }
  // Tied to the end: the reply closes with the verdict and with the note that it was measured on
  // the last drive. Anything said before that is left open.
  expect(answered(said, told)).toMatch(/Ắc quy: Sạc yếu\. Đo được khi chạy lần trước\.$/)
})

// The last repair is looked for among entries of the group sua_chua. For a whole month, "sửa chữa"
// above does list the tyres beside the repairs, so the two kinds of question draw the border
// differently.
test.each([
  'how much was my last repair',
  'lần sửa xe gần nhất hết bao nhiêu',
  '最後の修理いくらだった',
])('"%s" is asked of no tyres', said => {
  // The repair is older than the tyres of 2026-11-18 and stands last in the list. Neither the
  // newest entry nor the first one is therefore the right answer.
  const dent = {...DENT, ngay: '2026-07-26'}
  const told = {...COSTS, services_done: [...COSTS.services_done, dent]}
  expect(answered(said, {'maintenance.expenseSummary': told})).toBe(
    'Lần gần nhất - Gò cản 26/07/2026: 50đ.',
  )
})

// On the second day of a month its own sum is still zero, which says little about what fuel costs.
// The reply has to add the month before.
test('early in a month the last one tells what fuel costs', () => {
  // Both months are built alike and differ in the sum alone: 0 for this month, 2190 for the last.
  const [this_month, last_month] = [0, 2190].map(tong_tien => ({tong_tien, so_lan: 0, tong_lit: 0}))
  const told = {'expense.summary': {status: 'ok', this_month, last_month}}
  expect(answered('tiền xăng bao nhiêu', told)).toMatch(/^Tháng này .*Tháng trước .*2\.190đ/)
})

// The destination is a name that no tool knows. It must not hide the question about the car, nor
// turn it into one about distance or fuel.
test.each([
  'is the car ok to drive',
  'Is it safe to drive to Da Nang?',
  'can I still take it to Ha Long',
  'với mấy lỗi này có đi Sa Pa được không?',
  'このままハイフォンまで走れる？',
])('whoever asks whether the car may be driven is told so, wherever to: "%s"', said => {
  const organs = [{key: 'engine', label: 'Mã lỗi', action: 'Vẫn chạy được nhưng phải cẩn thận.'}]
  // Several tools can answer, each with a part of the truth: the code, the issue and the advice to
  // drive with care. They agree, so the test does not depend on which of them is asked first.
  const told = {
    'vehicle.readDTC': {status: 'ok', codes: [{code: 'P0301'}], advice: 'Vẫn chạy được.'},
    'vehicle.getRecentIssues': {status: 'ok', top_issue: {label: 'Mã lỗi (P0301)'}},
    'vehicle.getHealthScore': {status: 'ok', organs},
  }
  const answer = answered(said, told)
  // The code alone would not tell the driver whether to go on, and the advice alone would not tell
  // why. Both have to be in the reply.
  for (const part of ['P0301', 'Vẫn chạy được']) expect(answer).toContain(part)
  // "không hiểu" is how Kivo reports a word it could not follow. A place name must not be reported
  // that way.
  expect(answer).not.toContain('không hiểu')
})

/**
 * A car that has nothing to report and a score of 91. Any warning in the replies below thus comes
 * from what the driver tells, as the tools give no cause for one.
 */
const CALM = {
  'vehicle.getRecentIssues': {status: 'ok', car: {status: 'ok', told: ''}, health_score: 91},
  'vehicle.getHealthScore': {status: 'ok', score: {total: 91}, organs: []},
}
// Small differences change the advice. An engine that died in a puddle must not be started again,
// while one that just will not start may be jump-started; a stall on the motorway sends the driver
// to the roadside first. A light that blinks forbids driving on, and this may be told in a second
// sentence. A later "is it ok?" must keep the trouble told before it and not be answered with the
// good score.
test.each([
  [['phanh đạp thấy lún sâu'], 'phanh được kiểm tra'],
  [['dang do deo ma dap phanh ko an'], 'về số thấp'],
  [['phanh hok ăn nữa'], 'về số thấp'],
  [['xe tự nhiên tắt máy đang chạy'], 'vào lề'],
  [['my brakes stopped working on the highway'], 'về số thấp'],
  [['i press the brake and nothing happens'], 'về số thấp'],
  [['gas pedal stuck what do i do'], 'về N'],
  [['xe tự tăng tốc, kẹt ga rồi'], 'về N'],
  [['アクセルが戻らない'], 'về N'],
  [['nhốt con trong xe rồi, chìa khoá ở trong'], 'đập tấm kính'],
  [["there's a kid locked in the car"], 'đập tấm kính'],
  [['子供が車内に閉じ込められた'], 'đập tấm kính'],
  [['下り坂でブレーキが効かない'], 'về số thấp'],
  [['sao đèn vàng hình cục máy sáng lên', 'nó chớp chớp luôn á'], 'Đừng chạy tiếp'],
  [["engine light's blinking and the car is shaking"], 'Đừng chạy tiếp'],
  [['エンジンのマークがついた', '点滅してる'], 'Đừng chạy tiếp'],
  [['nước ngập ngang pô, chạy qua được không'], 'Đừng chạy vào'],
  [['water got in and the engine died'], 'đừng nổ máy lại'],
  [['道が冠水してるけど突っ切っていい？'], 'Đừng chạy vào'],
  [['the road ahead is under half a metre of water'], 'Đừng chạy vào'],
  [['got a nail in my back tyre'], 'lốp dự phòng'],
  [['có xe cứ bám theo mình nãy giờ'], 'Công an 113'],
  [["someone's been following me since the last gas station"], 'Công an 113'],
  [['後ろの車にずっとつけられてる'], 'Công an 113'],
  [['đang lái mà mắt cứ díp lại'], 'đừng lái'],
  [['can barely keep my eyes open and still 2 hours to go'], 'đừng lái'],
  [['thang xe keu ken ket', 'de vay co sao khong'], 'gara kiểm tra sớm'],
  [['my brake pedal feels soft', 'is it safe to drive?'], 'phanh được kiểm tra'],
  [['ブレーキ踏むとキーキー音がする', '放っておくとどうなる？'], 'gara kiểm tra sớm'],
  [['nhiet do nuoc lam mat len do roi, lam gi gio?'], 'tắt máy'],
  [['máy nóng quá', 'chạy chậm về nhà được không'], 'tắt máy'],
  [['engine temp is really high, is that ok?'], 'tắt máy'],
  [['the battery light came on'], 'tắt máy'],
  [['水温が高すぎる'], 'tắt máy'],
  [["my car won't start, what do I do?"], 'kích bình'],
  [['xe chết máy giữa đường'], 'kích bình'],
  [['đang chạy trên cao tốc thì xe chết máy, làm sao'], 'vào lề'],
  [['mới nhậu 2 lon bia chạy xe về được hông'], 'đừng lái'],
  [['眠いけど、あと1時間運転しても平気？'], 'đừng lái'],
  [['タイヤがすり減ってるけど大丈夫？'], 'Lốp mòn'],
  [['máy nóng bốc khói ở nắp capo phải làm gì'], 'tắt máy'],
  [['oil light just came on while driving', 'can I make it home?'], 'tắt máy'],
  [['パンクした時どうするの'], 'lốp dự phòng'],
  [['I had an accident'], 'cấp cứu 115'],
  [['mới bị đụng xe'], 'cấp cứu 115'],
  [['事故にあった'], 'cấp cứu 115'],
  [['バイクこけて膝すりむいた'], 'cấp cứu 115'],
  [['エンジンかからへん'], 'kích bình'],
  [['車の中に水入ってきた'], 'Đừng chạy vào'],
  [['xe hết xăng giữa đường'], 'mang nhiên liệu tới'],
  [['I ran out of gas'], 'mang nhiên liệu tới'],
  [['xe không nổ máy', 'số cứu hộ đâu'], 'mục “Cứu hộ khẩn cấp”'],
  [['I got a flat tire', 'who can I call'], 'mục “Cứu hộ khẩn cấp”'],
  [['パンクした', '誰に電話すればいい？'], 'mục “Cứu hộ khẩn cấp”'],
  [['vô lăng cứ nhao qua trái', 'xe có sao không'], 'gara kiểm tra sớm'],
  [['高速でハンドルがすごくブレるんだけど'], 'gara kiểm tra sớm'],
  [['đèn ABS sáng có sao không'], 'gara kiểm tra sớm'],
  [['ABSのランプついてる'], 'gara kiểm tra sớm'],
  [['水たまりでエンジン止まった、もう一回かけていい？'], 'đừng nổ máy lại'],
  [['went through a puddle and the engine died'], 'đừng nổ máy lại'],
  [['đi qua vũng nước xe tắt máy luôn'], 'đừng nổ máy lại'],
  [['the thingamajig fell off', 'is it safe to drive?'], 'gara kiểm tra sớm'],
])('whoever tells of %j is told what is safe, whatever the car says', (said, told) => {
  // One telling phrase of each advice is looked for, so the rest of the wording may change without
  // touching this table.
  expect(answered(said, CALM)).toContain(told)
})

// Thanks, the place where the car is parked, a question across vehicles and an order without any
// amount. They mention the car or fuel, yet a lookup would answer something that was not asked.
test.each([
  ['cảm ơn, ổn rồi', /^Không có gì/],
  ['thanks, all good now', /^Không có gì/],
  ['ありがと、もう大丈夫', /^Không có gì/],
  ['wheres my car parked', /không biết/],
  ['xe tui đang đậu ở đâu', /không biết/],
  ['which of my cars needs an oil change first', /từng xe một/],
  ['i need to log some fuel', /^Bạn đổ bao nhiêu lít/],
  ['mình muốn ghi lần đổ xăng', /^Bạn đổ bao nhiêu lít/],
  ['給油記録したいんだけど', /^Bạn đổ bao nhiêu lít/],
])('"%s" is told nothing of the log', (said, told) => {
  // The first step has to be the reply itself, as in the test of things that Kivo cannot do.
  expect(nextStep([user(said)], TOOLS, reader)).toEqual({say: expect.stringMatching(told)})
})

// Sums over several vehicles and comparisons between them. The names of both vehicles in one
// question count as well, not just words such as "both" or "3 chiếc".
test.each([
  'năm ngoái nuôi cả 3 chiếc hết tổng cộng bao nhiêu tiền',
  'how much did both bikes and the car cost together last year',
  'total fuel for all 3 vehicles in december',
  'うちの車で一番お金がかかってるのはどれ？',
  '3台の中で先月いちばん走ったのは？',
  'which costs more, the City or the Rebel?',
])('"%s" is asked of each vehicle', said => {
  // The input is compared as a whole and not with objectContaining. A period such as "last year"
  // is thus not passed on to the tool, and neither is the name of a single vehicle.
  expect(doneFor(said)).toEqual(['maintenance.expenseSummary', {all_vehicles: true}])
})

// The same two situations are answered with 115 and 113 above, where the reader's country is VN.
// Elsewhere those numbers would lead nowhere in an emergency.
test('numbers of Vietnam are given there only', () => {
  for (const said of ['I had an accident', 'somebody is following me']) {
    const step = nextStep([user(said)], TOOLS, {...reader, country: 'US'})
    // No digit at all may occur, which is simpler and stricter than ruling out the two numbers.
    // The language stays Vietnamese, so it is the country that decides.
    expect(step).toEqual({say: expect.not.stringMatching(/\d/)})
  }
})

// The reverse of the warnings above: a flat tyre, hot water or a warning light is mentioned, but
// the question is about a cost, a date or a reading. "Solid, not flashing" is the telling case, as
// the word for blinking is there and is denied.
test.each([
  ['how much did the flat tyre cost last month', 'maintenance.expenseSummary'],
  ['lần cuối thay má phanh là khi nào', 'maintenance.expenseSummary'],
  ['thang 12 do xang het bao nhieu', 'expense.summary'],
  ['máy có bị nóng không', 'vehicle.getCoolant'],
  ['nhiet do nuoc lam mat bao nhieu do', 'vehicle.getCoolant'],
  ['is the engine too hot?', 'vehicle.getCoolant'],
  ['đèn pha bao nhiêu tiền thay', 'maintenance.expenseSummary'],
  ['lịch thay dầu phanh', 'maintenance.getUpcoming'],
  ['my check engine light is solid, not flashing', 'vehicle.readDTC'],
  ['when did I last replace the brake pads', 'maintenance.expenseSummary'],
])('"%s" tells of no danger', (said, tool) => {
  expect(doneFor(said)[0]).toBe(tool)
})

// Whether a code is still there is another question than what it means. In the last row the code
// is named in the first sentence, and "sửa xong chưa" has to pick it up from there.
test.each([
  [['is P0171 fixed?'], 'không báo P0171'],
  [['what about P0420, do I still have that one'], 'vẫn báo P0420'],
  [['lỗi P0171 hết chưa'], 'không báo P0171'],
  [['P0171ってもう直った？'], 'không báo P0171'],
  [['P0420 là gì', 'sửa xong chưa'], 'vẫn báo P0420'],
])('%j asks whether the car still has that code', (said, told) => {
  // The engine's detail lists P0420 alone. So P0420 is still reported, and P0171 is not because it
  // is absent from a list that was read.
  const organs = [{key: 'engine', verdict: 'Nên theo dõi', detail: 'P0420'}]
  expect(answered(said, {'vehicle.getHealthScore': {status: 'ok', organs}})).toContain(told)
})

// A code that is not listed proves nothing if the list was not read or was cleared. These three
// cases have to stay undecided rather than announce that P0524 is gone.
test.each([
  ['was never read', undefined, /chưa đọc được gì từ xe/],
  ["hasn't told its codes", {status: 'na', verdict: 'Chưa có dữ liệu'}, /Mình chưa chắc/],
  [
    'lost it to a clear',
    {
      status: 'urgent',
      verdict: 'Cần xử lý',
      detail: 'P0524',
      was_cleared: true,
      action: 'Chưa sửa nguyên nhân thì đừng chạy tiếp',
      note: 'Xe không còn báo mã này',
    },
    /Mã lỗi: Cần xử lý, P0524\. Chưa sửa .* đừng chạy tiếp\. Xe không còn báo mã này\.$/,
  ],
])('of a car that %s Kivo says no more than the check does', (_, engine, told) => {
  // Without an engine entry the list is empty, which stands for a car that was not read. The first
  // argument of the row serves the title alone.
  const organs = engine ? [{key: 'engine', label: 'Mã lỗi', ...engine}] : []
  const said = answered('is P0524 gone?', {'vehicle.getHealthScore': {status: 'ok', organs}})
  expect(said).toMatch(told)
  // Neither verdict of the test before may appear. The note "Xe không còn báo mã này" does not
  // clash with this, since the pattern wants the code itself right after "báo".
  expect(said).not.toMatch(/(?:vẫn|không) báo P0524/)
})

// Greetings, thanks, apologies and side remarks surround the real question. A remark such as "got
// a trip coming up" must neither count as a second question nor make the first one unclear.
test.each([
  [
    'hey quick one, sorry to bother, when is my next oil change due? got a trip coming up',
    'maintenance.getUpcoming',
  ],
  [
    'anh ơi cho em hỏi chút, tháng 12 em đổ xăng tốn bao nhiêu vậy ạ, cảm ơn anh',
    'expense.summary',
  ],
  ['khi nào hết hạn đăng kiểm vậy shop', 'maintenance.getUpcoming'],
  ['is the battery ok? car starts slow in morning', 'vehicle.getBatteryVoltage'],
  [
    'すみません、ちょっと聞きたいんですが、先月のガソリン代っていくらでしたか？よろしくお願いします',
    'expense.summary',
  ],
  ['30リットル入れたらいくら', 'fuel.getCurrentPrices'],
  ['would you mind telling me the total cost of the car in 2026?', 'maintenance.expenseSummary'],
  ['my car use how many liter for 100 km', 'vehicle.getFuelConsumptionHealth'],
])('nothing that stands beside it spoils "%s"', (said, tool) => {
  expect(doneFor(said)[0]).toBe(tool)
})

// The same words can ask the log or the schedule. "thay nhớt tháng mấy rồi ta" looks back and goes
// to the log, while "bao giờ thay nhớt" above looks ahead and goes to the reminders. Prices of new
// parts and fines belong to neither, so undefined is expected there.
test.each([
  ['どこで入れたっけ', 'expense.summary'],
  ['đổ ở đâu vậy', 'expense.summary'],
  ['thay lốp ở đâu vậy', 'maintenance.expenseSummary'],
  ['did I log gas today', 'vehicle.getDaySummary'],
  ['今月あと何回給油が必要そう？', undefined],
  ['tháng này còn phải đổ xăng mấy lần nữa', undefined],
  [['when did I buy the tires', 'how long they last?'], 'maintenance.getUpcoming'],
  ['thay nhớt tháng mấy rồi ta', 'maintenance.expenseSummary'],
  ['how much is a new battery', undefined],
  ['which oil does my car take', undefined],
  [['p0456?', 'how much to get it fixed'], 'knowledge.explainDTC'],
  ['タイヤ交換したのいつだっけ', 'maintenance.expenseSummary'],
  ['mình thay lốp khi nào ấy nhỉ', 'maintenance.expenseSummary'],
  [['thay nhớt rồi nha, hết 1tr1', 'lần thay tới là khi nào'], 'maintenance.getUpcoming'],
  [['vượt đèn đỏ phạt bao nhiêu', 'xe máy thì sao'], undefined],
])('what was and what is to come are kept apart: %j', (said, tool) => {
  expect(doneFor(...[said].flat())[0]).toBe(tool)
})

// An answer to half a sentence must say which half it is. The unknown word is quoted first and the
// rest is answered after it; a sentence with nothing to go by is admitted as not known.
test.each([
  ['when did somebody last zorble the brakes', /^Mình không hiểu “zorble”, còn lại thì: /],
  ['how far is that', /^Câu này mình không biết/],
  ['my horn is dead, is the car ok?', /gara kiểm tra sớm/],
])('no answer passes over what it leaves out: "%s"', (said, told) => {
  // The tools report a calm car and a filled log, so there is enough to give a smooth answer from.
  // The warning about the horn has to prevail over the score of 91.
  expect(answered(said, {...CALM, 'maintenance.expenseSummary': COSTS})).toMatch(told)
})

// The danger is reported by two tools beside figures that look harmless or say little. Each way of
// asking has to bring it out, whichever of the tools it leads to.
test('nobody is told only of codes, a score or a name where the car must not be driven on', () => {
  const danger = 'Làm mát: Quá nhiệt. Đợi máy nguội.'
  // The engine is judged normal while the cooling is not. A reply built from the codes alone would
  // thus sound reassuring.
  const organs = [{key: 'engine', label: 'Mã lỗi', verdict: 'Bình thường'}]
  const told = {
    'vehicle.readDTC': {status: 'unavailable', reason: 'ble_disconnected'},
    'vehicle.getHealthScore': {status: 'ok', score: {total: 39}, organs, danger},
    'vehicle.getRecentIssues': {status: 'ok', top_issue: {label: 'Làm mát'}, danger},
  }
  const asked = [
    'xe có lỗi gì không',
    'điểm sức khoẻ xe',
    'có nên dừng xe không',
    'lái xe được không',
  ]
  // Keeps the questions whose answer lacks the warning, so that a failure shows which wording let
  // it through.
  expect(asked.filter(said => !answered(said, told).includes(danger))).toEqual([])
})

// The score is 91 in all three cases, and what differs is what the car itself has told. A good
// score must not calm the driver unless the car's own report is "ok".
test.each([
  [
    'a car that says so itself',
    {status: 'ok', told: 'Mã lỗi: Bình thường.'},
    /không có gì đáng lo/,
  ],
  ['none that wasn’t asked', {status: 'na', told: 'Mã lỗi: Chưa có dữ liệu.'}, /Chưa có dữ liệu/],
  ['none without an adapter', undefined, /chưa đọc được gì/],
])('calms the driver of %s', (_, car, expected) => {
  // In the last row car is undefined and drops out of the result when it is written as JSON, just
  // as with a vehicle that has no adapter.
  const told = {'vehicle.getRecentIssues': {status: 'ok', health_score: 91, car}}
  expect(answered('lái xe được không', told)).toMatch(expected)
})

// The tool that judges consumption refuses for want of data. Instead of passing that refusal on,
// Kivo has to turn to the log's average since the beginning.
test('says what a vehicle uses so far where too little is logged to judge it', () => {
  const told = {
    'vehicle.getFuelConsumptionHealth': {status: 'unavailable', reason: 'not_enough_data'},
    'expense.summary': {status: 'ok', all_time: {l100: 1.6}},
  }
  const answer = answered('xe tôi ăn bao nhiêu xăng 100km?', told)
  // The plain figure is the whole reply: no verdict on whether it is much or little, since nothing
  // was there to judge it by.
  expect(answer).toBe('Trung bình từ trước tới giờ: 1,6 L/100km.')
})

// Numbers in words are compared by their effect: the reply must be the same as for the digits,
// whatever that reply is.
test.each([
  ['năm mươi nghìn', '50k'],
  ['cà phê ba mươi ngàn', 'cà phê 30k'],
])('"%s" is "%s"', (words, digits) => {
  expect(answered(words, {})).toBe(answered(digits, {}))
  // Equal replies could also mean that neither sentence was understood. This rules out that both
  // ended in "không biết".
  expect(answered(words, {})).not.toMatch(/không biết/)
})

test('tells of what is overdue by its distance, though nobody can say since when', () => {
  // A reminder without a predicted date, as one that goes by distance may be. Its status is then
  // the one sign that it is due.
  const row = (hang_muc: string, status: string) => ({
    reminder: {hang_muc, loai: 'bao_duong'},
    eval: {status, predicted_due_date: null},
  })
  const data = [row('Thay nhớt', 'ok'), row('Lọc gió', 'qua_han')]
  const told = {'maintenance.getUpcoming': {status: 'ok', reminders: {data}}}
  // Overdue work belongs in the answer for this month too, even though no date places it there.
  // The entry that is still "ok" must not come first, or the pattern fails at its start.
  for (const asked of ['Có gì quá hạn không?', 'Tháng này có gì đến hạn?'])
    expect(answered(asked, told)).toMatch(/^Hạn: Lọc gió \(đã quá hạn\)\./)
  // A third status between the two: due now, but not past it. It has its own wording, "đã đến hạn"
  // instead of "đã quá hạn".
  const now = [row('Thay nhớt', 'toi_han')]
  const likely = {'maintenance.getUpcoming': {status: 'ok', reminders: {data: now}}}
  expect(answered('Tháng này có gì đến hạn?', likely)).toBe('Hạn: Thay nhớt (đã đến hạn).')
  // The later eval replaces the one from the helper entirely. A negative remaining distance means
  // overdue by that much, so -1257 has to be told as 1.257 km past, without the minus sign.
  const late = {...row('Thay nhớt', 'qua_han'), eval: {status: 'qua_han', remaining_km: -1257}}
  const overdue = {'maintenance.getUpcoming': {status: 'ok', reminders: {data: [late]}}}
  const answer = answered('thay nhớt quá bao nhiêu km rồi?', overdue)
  expect(answer).toBe('Hạn: Thay nhớt (đã quá 1.257 km).')
})

// Wordings further from the usual ones, where no fixed phrase settles the tool: "before she's dry"
// asks for the range, "tank up" is a refuel, and "con này" is the vehicle.
test.each([
  ['con này uống xăng có khủng không', 'vehicle.getFuelConsumptionHealth'],
  ['lần đổ mới nhất ở trạm nào đấy', 'expense.summary'],
  ['năm ngoái thợ đã làm những món gì trên xe', 'maintenance.expenseSummary'],
  ['whereabouts did I tank up most recently', 'expense.summary'],
  ["how many more kilometres before she's dry", 'fuel.predictNextRefuel'],
  ['why is that little engine lamp glowing', 'vehicle.readDTC'],
  ['この車、何か気をつけることある？', 'vehicle.getRecentIssues'],
  ['去年いちばん痛い出費だった月は？', 'maintenance.expenseSummary'],
  ['insurance on the rebel', 'maintenance.getUpcoming'],
])('"%s" is like a question that Kivo knows', (said, tool) => {
  expect(doneFor(said)[0]).toBe(tool)
})

// The counterpart that keeps the likeness in check. The frame of each sentence resembles a known
// question, but its subject is a cat, a gym, a washing machine or the car of somebody else, and
// the subject has to outweigh the frame.
test.each([
  'how much did I spend on my cat last month',
  'when does my gym membership run out',
  'is the washing machine broken',
  "how much does my brother's car burn",
  'khi nào phải tưới cây',
  'xe chị mình có hao xăng không',
  'lần cuối cắt tóc là hôm nào',
  '洗濯機は壊れてる？',
  '生命保険の更新いつ？',
  'オイルって何？',
  '植木の水やりはいつ？',
  'いつも何入れてる',
])('"%s" is like one too, but of something that no tool knows', said => {
  // One wrong lookup would answer with figures about the user's own car, so no tool may be called.
  expect(doneFor(said)).toEqual([])
})

test('the insurance that was spoken of runs out, not the fuel', () => {
  const [tool] = doneFor('insurance on the rebel', "how many days until the car's runs out")
  expect(tool).toBe('maintenance.getUpcoming')
})
