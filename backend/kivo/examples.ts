/*
 * What people ask in words that the rules don't know, by what each speaks of: the words before the sentences are
 * topics of the vocabulary, and "named" is the part, paper or chore that the sentence names. Days and vehicles are
 * read apart. What no tool knows has examples too, so that Kivo says so instead of taking the nearest question.
 */

type Sentences = readonly [vi: string, en: string, ja: string]

/** Nobody has told the app, and no tool finds out. */
export const UNKNOWN = ''

/**
 * Each key is a set of topics separated by spaces, and each value holds the Vietnamese, English
 * and Japanese sentences in that order. Within a text semicolons part the sentences, so none may
 * contain one. Line breaks and indents of the templates belong to the strings and have to be
 * trimmed after splitting. The languages aren't translations of each other and differ in number.
 * Sentences under `UNKNOWN` stay close to answerable ones on purpose: "how much were the tyres" is
 * under `money named`, "how much were groceries" under `UNKNOWN`. A new topic with similar wording
 * may need such a counterpart.
 */
export const EXAMPLES: Readonly<Record<string, Sentences>> = {
  money: [
    `tháng này tốn bao nhiêu tiền cho xe; tính cả tiền sửa xe thì sao; chi phí xe tháng trước; tháng này chiếc xe lấy của mình bao nhiêu; tổng thiệt hại tháng trước; nuôi con xe này tháng rồi mất cỡ nào;
     ví mỏng đi bao nhiêu vì xe; tháng 11 đổ vào xe hết nhiêu; năm ngoái chi cho xe tổng cộng mấy triệu;
     tiền bạc cho con xe tháng này ra sao; tuần trước xe ngốn của anh mấy trăm; tháng rồi cháy túi vì xe cỡ nào`,
    `how much did I spend on the car this month; wait what did the car cost last year; what did the car cost me last month; what did the car take out of my pocket last month; total damage for november; how much did the car eat up this month;
     how deep did I have to dig for the car last year; what has the car drained from my account this month;
     what was the bill for the car in december; how hard did the car hit my bank account; how much lighter is my wallet`,
    `今月車にいくら使った; その前の月は; 前の月は; 先月の車の費用はいくら; 先月は車にいくら持っていかれた; 今月の車の出費はどんなもん; 11月は車でどれだけ飛んだ; 去年は車に総額いくら出した;
     先月の車のダメージは; 今月は車でどれくらい財布が痛んだ; 車のせいで今月いくら減った; 先月の車関係の支出は; 車に金かけすぎたかな今月; 今月の車関連でいくら出ていった`,
  ],
  'money ever': [
    `từ ngày rước em nó về đốt bao nhiêu tiền rồi; tính từ hồi mua tới nay đã bỏ ra mấy chục triệu;
     cả đời con xe này ngốn hết nhiêu; xưa nay tốn cho nó bao nhiêu; cộng hết từ đầu là mấy triệu`,
    `what have I poured into this thing since day one; how much has the car swallowed over the years;
     all in all what has it cost since I got it; grand total spent on the car so far; lifetime bill for the car`,
    `買ってから今までで総額いくら突っ込んだ; この車には通算いくらかけてきた; 納車から今日までの合計出費; 手に入れてから全部でどれだけ払った`,
  ],
  'money fuel': [
    `tháng này tốn bao nhiêu tiền xăng; tiền xăng tháng trước hết mấy; riêng xăng thì tháng rồi bay mấy triệu; tiền đổ xăng ngốn cỡ nào; phần xăng trong đó là bao nhiêu; xăng chiếm bao nhiêu trong đó;
     xăng nhớt tháng trước đi tong bao nhiêu; tháng này đốt xăng hết mấy trăm; cây xăng đã lấy của mình bao nhiêu tháng trước`,
    `how much did I spend on petrol this month; what was my fuel cost last month; how much of it went into the tank; what did the petrol stations get out of me last month; the fuel share of that;
     my petrol bill for november; how much money did I burn as gas; what went on juice at the pump this month;
     what did I hand over at the pump last month`,
    `今月のガソリン代はいくら; 先月ガソリンにいくら使った; ガソリンだけだと先月いくら; そのうち給油に回ったのは; スタンドに先月いくら落とした; 今月ガス代どんくらい; 燃料の分はいくら飛んだ`,
  ],
  'money charge': [
    `tháng rồi cắm điện cho xe hết bao nhiêu; tiền sạc pin tháng trước; sạc xe tháng này mấy trăm`,
    `what did plugging the car in cost last month; charging bill for december; how much did the electricity for the car come to`,
    `先月の充電にかかったお金は; 車の電気代いくら; 充電で先月いくら払った`,
  ],
  'count refuel': [
    `tháng trước chạy ra cây xăng mấy lượt; ghé trạm xăng cả thảy bao nhiêu bận; tháng 12 bơm xăng bao nhiêu lần tất cả;
     tháng này tấp vô cây xăng mấy bữa`,
    `how many visits to the pump last month; how many stops for petrol did I make in december; how often did I fill her up;
     how many times was I at the gas station; number of trips to the pump`,
    `先月は何度スタンドに行った; ガソリン入れに何回行った; 給油した回数は; 先月スタンドへは何べん`,
  ],
  'litres fuel': [
    `tháng trước con xe nuốt bao nhiêu lít; đổ vào tổng cộng mấy lít xăng; tháng 12 uống hết mấy chục lít`,
    `how many litres went into the tank last month; how much petrol in litres did I get through; what volume of fuel did I buy in december`,
    `先月は何リットル飲んだ; 全部で何リッター入れた; 12月に使った燃料は何リットル`,
  ],
  'last occasion refuel': [
    `lần cuối đổ xăng khi nào; lần trước đổ xăng hết bao nhiêu; bữa cuối tiếp xăng là hôm nào; lần chót ghé cây xăng là khi nào; lần mới rồi đổ ở trạm nào; đổ xăng gần nhất là ở đâu;
     lâu chưa đổ xăng nhỉ; đổ xăng lần mới đây hết mấy đồng; lần cuối đổ bình được mấy lít`,
    `when did I last refuel; how much did I pay for the last fill; when was I last at the pump; where did I fill up most recently; how long since the last tank of gas; last stop for petrol;
     which station did I go to the last time; what did the latest fill come to; what day did I last put fuel in`,
    `最後に給油したのはいつ; 前回の給油はいくらだった; この前スタンドに寄ったのはいつ; この前入れたガソリンいくらだった; 最後にガソリン入れたのどこだっけ; 直近の給油はどこの店; 前にガソリン入れたのっていつ; 前回はどれだけ入った; いつ入れたっけガソリン`,
  ],
  'when next refuel': [
    `có nên đổ xăng bây giờ không; sắp tới lúc đổ xăng chưa; xăng này đủ xài mấy ngày; xăng còn đủ chạy tới cuối tuần không; bao giờ lại phải ghé cây xăng; chừng nào cần tiếp xăng nữa; mấy bữa nữa thì cạn bình; khi nào phải bơm tiếp; xăng này trụ tới hôm nào;
     nên đổ xăng lúc nào; chừng nào thì xe khát xăng`,
    `should I get petrol now; is it time to fill up; do I have to fill up soon; when do I have to stop for petrol again; when will the car be thirsty again; how long until I need the pump;
     what day will the tank be dry; when should I plan my next stop at the station; how long will this petrol last me`,
    `ガソリン入れたほうがいい; もう給油したほうがいい; そろそろガソリン入れるべき; 次にスタンド寄るのはいつ頃; いつ入れに行けばいい; 何日くらいでガソリンなくなる; 今のガソリンいつまでもつ; そろそろ入れに行く時期はいつ; 給油しとくべきかな; まだガソリン入れなくて平気`,
  ],
  'left distance': [
    `chạy thêm được mấy cây nữa mới cạn; bình này đi nổi bao xa; xăng trong bình còn đi được cỡ bao nhiêu cây; còn lết được bao xa`,
    `how far can I get before it's dry; how far does that take me; how many kilometres are left in the tank; how far will she go on what's in there;
     will I make it another 100 k before empty; what distance can I still do on this tank`,
    `あと何キロ走ったらガス欠; 今のガソリンでどこまで行ける; 残りであとどのくらい走れる; 空になるまで何キロ`,
  ],
  'left fuel tank': [
    `trong bình còn nhiều xăng không; bình còn được mấy phần; kim xăng đang ở đâu; xăng gần cạn chưa`,
    `what's in the tank right now; is there much petrol left in there; how full is she; where's the needle on the fuel gauge`,
    `タンクにまだ入ってる; 今ガソリンどのくらい残ってる; ガソリンの針どこ指してる; 燃料あとどれだけある`,
  ],
  'price fuel': [
    `giá xăng hôm nay bao nhiêu; xăng 95 bao nhiêu một lít; nay xăng bán mấy; dạo này xăng lít bao nhiêu; e5 đang bán sao; ngoài cây người ta bán xăng nhiêu một lít; bảng giá xăng hiện giờ`,
    `what is the price of petrol today; how much is a litre of 95; what are they charging for petrol today; what's unleaded going for; current pump prices; what do they want for a litre these days;
     how much is 95 at the moment`,
    `今日のガソリン価格は; 10リットル入れたらいくら; レギュラーはリッターいくら; 今ガソリンっていくらで売ってる; 最近のレギュラーの相場; スタンドの価格どうなってる; 今日のハイオクはいくら; リッターいくらで売ってるの`,
  ],
  consumption: [
    `xe tốn bao nhiêu lít một trăm km; con này uống bao nhiêu xăng 1 trăm km; xe có hao xăng không; con này có khát xăng không; xe uống xăng dữ không; xe mình ăn uống thế nào; xe này lợi xăng hay hao; một trăm cây uống mấy lít;
     xe có ngốn xăng bất thường không; xe hao cỡ nào`,
    `what is my fuel consumption; does the car use a lot of fuel; is this car a gas guzzler; how thirsty is it; does she drink a lot; is it easy on fuel; how many litres does it need for a hundred km;
     what mileage do I get out of a litre; is it sipping or gulping petrol; does my car burn more than it should`,
    `前より燃費落ちてる; 燃費はどれくらい; この車の燃費はいい; この車ガソリン食い; 燃費いいほうかな; 1リッターでどのくらい走ってくれる; ガソリンの減りが早くない; よく食う車なの; 百キロ走るのに何リッターいる; 実際の燃費ってどんなもん; 燃費前より悪い; 燃費良くなった; 燃費悪くなってる; ガソリンよく減る気がする; 燃費落ちた気がする`,
  ],

  'money service': [
    `tiệm sửa xe lấy của mình bao nhiêu năm ngoái; tiền thợ thuyền tháng trước; vô gara tháng 11 tốn mấy triệu; chi cho sửa sang bảo dưỡng là mấy`,
    `what did the garage get out of me last year; how much did I leave at the workshop; my bill from the mechanic in november;
     what went on keeping it running at the shop`,
    `去年は整備工場にいくら払った; 店に預けていくら取られた; 修理と点検で先月いくら飛んだ`,
  ],
  'most money': [
    `khoản nào xót ruột nhất năm ngoái; món nào ngốn tiền dữ nhất; tốn đậm nhất là vụ gì; tiền chủ yếu đi vào đâu`,
    `what single thing hurt my wallet most last year; where does most of the money go; the biggest hit this year; what ate the most cash;
     what was the most painful bill`,
    `去年いちばん痛かった出費; 何に一番持っていかれた; 最大の出費って何だったの; お金は主に何に消えてる`,
  ],
  'most whichMonth money': [
    `tháng nào đau ví nhất; tháng nào cháy túi nhất năm ngoái; tháng nào xe ngốn dữ nhất; tháng nào chi đậm nhất`,
    `which month was hardest on my wallet; in what month did I bleed the most money; which month was the most painful one;
     what month did the car cost me most`,
    `一番きつかった月はいつ; 出費がいちばんかさんだのは何月; 去年いちばん財布に痛かった月; 一番飛んだ月`,
  ],
  'least whichMonth money': [
    `tháng nào nhẹ ví nhất; tháng nào đỡ tốn nhất; tháng nào xe ngoan nhất về tiền bạc`,
    `which month was easiest on my wallet; in what month did I get off lightest; my thriftiest month`,
    `一番安く済んだ月; 出費がいちばん軽かった月は; 去年いちばん節約できた月`,
  ],
  'monthly money': [
    `mỗi tháng nuôi xe cỡ mấy triệu; tính ra một tháng bay chừng bao nhiêu; bình quân hằng tháng ngốn nhiêu; tháng nào cũng phải bỏ ra tầm mấy`,
    `what does the car run me in a normal month; roughly what do I get through a month; how much should I set aside every month for the car;
     what's a typical month like moneywise`,
    `毎月だいたいいくら飛んでる; 月々どれくらい見ておけばいい; ひと月にならすといくら; 普通の月の維持にいくらかかる`,
  ],
  'eachKm money': [
    `đi một cây tính ra mấy đồng; mỗi cây số ngốn bao nhiêu; cứ lăn bánh một km là mất mấy ngàn; chạy một cây hết nhiêu`,
    `what does each kilometre work out at; what am I paying for every km; cost of driving one kilometre; how much per kilometre all in`,
    `1キロ走るたびにいくら飛ぶ; 1キロにつきいくらの計算; キロ単価どのくらい; 1km動かすのにかかるお金`,
  ],

  'distance drive': [
    `tháng này chạy được bao nhiêu km; hôm qua đi mấy cây; tháng trước lăn bánh cỡ bao xa; hôm qua xe đi được đoạn đường dài không; tháng 11 cày bao nhiêu cây; tuần rồi chạy nhiều không;
     tháng này lang thang được mấy cây số`,
    `how far did I drive this month; how many km did I do yesterday; how much ground did I cover last month; how many clicks did I do in november; how much road did I eat yesterday; did I get around much last week;
     what distance did we cover this month`,
    `今月何キロ走った; 昨日はどれくらい走った; 先月はどのくらいの距離を走ったんだろう; 11月は何キロ転がした; 昨日はどれだけ移動した; 今月けっこう乗り回したかな`,
  ],
  odometer: [
    `xe đi tổng cộng được bao nhiêu km rồi; con này lăn bánh được bao nhiêu rồi; đồng hồ đang nhảy tới số mấy; xe cày được tổng cộng bao nhiêu cây rồi; công tơ mét chỉ mấy; odo ghi bao nhiêu; odo đang hiện số mấy; xe lăn được mấy vạn cây rồi`,
    `what has the bike done so far; how many miles has it done; how much has she run; what number is on the dial now; how many km has she got under her belt; what's the total on the clock; how many k has the car clocked up;
     what does the odometer say; what does my odometer read; what is the odometer showing`,
    `この車は今まで何キロ走った; 走行距離はいくつになった; メーターは今どこまで行ってる; 走行メーターの数字いくつ; この車もう何万キロ; 今のオドの数字教えて; オドメーターは何て出てる; メーターはいくつを指してる`,
  ],
  'count trip': [
    `hôm nay xách xe ra đường mấy bận; hôm nay đi mấy cuốc rồi; bữa nay chạy bao nhiêu lượt`,
    `how many times did I take the car out today; how many outings today; number of drives today`,
    `今日は車を何度出した; 今日の走行は何回; 今日何本走った`,
  ],
  'score drive': [
    `hôm nay mình lái có êm không; hôm nay lái được mấy điểm; tay lái mình hôm nay chấm mấy`,
    `did I drive well today; how was my driving today; rate my driving; how smooth was I behind the wheel`,
    `今日の運転うまかった; 今日の運転どう採点する; 今日の私の走りは何点`,
  ],

  'what service': [
    `năm ngoái thợ đụng vào những gì trên xe; tháng 11 gara đã làm những món nào; xe đã qua những vụ sửa nào; kể những thứ đã làm cho xe năm ngoái; tháng 11 mua gì cho xe`,
    `what all has the shop done to it this year; what did the mechanic work on in november; list the jobs done on the car last year;
     what have I had seen to on it`,
    `去年は何を直してもらった; 11月に工場でやった内容; これまで店でやってもらったこと; どんな整備をしてきた; 先月どこか直した; この一年でやった整備の内容`,
  ],
  'last occasion service': [
    `lần chót đưa xe vô tiệm là bữa nào; xe nằm gara gần nhất khi nào; bao lâu chưa đưa xe đi thợ`,
    `when was it last in the shop; last time the mechanic saw the car; how long since it was looked over by a garage`,
    `最後に店に預けたのはいつ; この前整備に出したの何月; 前に工場入れたのいつだっけ`,
  ],
  'last occasion named': [
    `lần cuối thay nhớt là khi nào; thay lốp hồi nào; mới thay má phanh chưa; thay nhớt bữa nào vậy ta; lốp này xài được bao lâu rồi; nhớt trong máy cũ chưa; đụng tới lọc gió lần chót hồi nào; má phanh thay lâu lắc chưa;
     ắc quy gắn từ khi nào; rửa xe lần chót bữa nào; bộ lốp này lắp hồi nào`,
    `when did I last change the oil; when were the tyres replaced; have the brakes been done; how old is the oil in there; when did these tyres go on; when did somebody last touch the brakes; how long have I had this battery;
     has anybody done the air filter lately; when did I last get the oil done; how long ago did the spark plugs get swapped; when did the car last get a wash`,
    `最後にオイル交換したのはいつ; タイヤ交換したのはいつ; オイル替えたのっていつ頃; このタイヤいつから履いてる; バッテリー載せ替えて何年; 最後にブレーキ見てもらったのいつ; エアフィルターいじったのいつ; タイヤって何年目; 前に洗車したのいつだっけ; タイヤ替えてからどれくらい経つ; オイル交換はどの店でやった; 前にオイル替えたの何キロのとき; バッテリーって替えたことある`,
  ],
  'when next due named': [
    `thứ này hết hạn ngày nào; khi nào phải thay nhớt; bao lâu nữa tới hạn đăng kiểm; bao lâu nữa phải lo nhớt; lốp còn trụ được tới khi nào; bảo hiểm còn xài được tới bữa nào; đăng kiểm còn tới ngày mấy; khi nào bảo hiểm hết;
     mấy cây nữa phải đụng tới nhớt; bao giờ tới phiên lọc gió; bằng lái chừng nào phải đổi`,
    `when does my insurance run out; when do the brakes need changing; how many days left on the insurance; how long are these tyres good for; when's the oil up again; how long am I covered by my insurance; till what day is the inspection good;
     how long before the brakes want doing; when does my insurance lapse; when do I have to see about the registration; is the oil due any time soon`,
    `オイル交換の時期はいつ; 保険の期限はいつ; 次のオイルはいつやればいい; タイヤはいつまで履ける; 保険いつまで効いてる; 車検はいつまでもつ; ブレーキはあとどのくらい平気; 次の車検はいつごろ受ける; 保険が切れる日は; 免許いつまで使える; ワイパーの替え時はいつ; オイルの交換目安; 保険の満期日; 車検の有効期限; タイヤそろそろ寿命`,
  ],
  'money named': [
    `thay lốp hết bao nhiêu tiền; lốp mua hết bao nhiêu; tiền bảo hiểm là bao nhiêu; bộ lốp đó ngốn mấy triệu; thay nhớt bay bao nhiêu; bảo hiểm chém mình bao nhiêu; bình ắc quy hết mấy; rửa xe tổng cộng đi mấy trăm;
     đăng kiểm đóng cho người ta nhiêu`,
    `how much were the tyres; what did I pay for the insurance; what did the tyres set me back; what did they sting me for the oil change; how much was I charged for the insurance;
     what damage did the brakes do to my wallet; what did the inspection come to; how much went on car washes`,
    `オイル交換はいくらだった; 保険料はいくら; タイヤいくらしたっけ; オイル交換でいくら取られた; 保険に払った額; バッテリー替えるのにどれだけかかった; 車検でいくら飛んだ; 洗車にいくら使ってる; タイヤ代高かったよねいくらだっけ; 車検代ってどれくらい払った`,
  ],
  'due what': [
    `xe sắp phải làm gì; có gì tới hạn không; sắp tới xe cần lo gì; có món nào tới kỳ rồi không; còn việc gì cho xe chưa làm; giấy tờ nào gần hết; tháng này phải lo vụ gì cho xe;
     có gì bị trễ không; việc nào cho xe gấp nhất`,
    `what is due next on the car; is anything overdue; do I have any overdue stuff; any overdue things i should know about; anything I need to take care of on the car; what's on the to do list for the car; have I forgotten anything for the car; what jobs are waiting;
     does anything want doing soon; which papers need sorting; am I behind on anything;
     any upcoming jobs for the car; what maintenance is coming up; what does the car need next`,
    `次にやる整備は何; 期限切れのものはある; 車のことで忘れてることある; 近々やらないといけないことは; 手続きで急ぐものは; 車で片付けないといけない用事; 何か期限の迫ってるものある; 遅れてるものない; 今月中に済ませないといけないこと; やり残してる整備; 後回しにしてるもの`,
  ],

  codes: [
    `xe báo lỗi gì; sao xe báo đèn vàng; sao đèn check engine sáng; cái đèn vàng trên đồng hồ là sao; sao cái đèn hình máy nó sáng; xe đang kêu lỗi gì; máy nó báo cái gì vậy; đèn trên bảng đồng hồ cứ sáng hoài`,
    `what codes does the car have; what is the second code; why is the check engine light on; why is that little light on the dash glowing; what is the engine lamp telling me; what is the car complaining about;
     there's a light that won't go off; what does the lamp with the engine mean`,
    `故障コードは何が出てる; なぜエンジン警告灯がついた; メーターの黄色いのが点いてるのは何; エンジンの絵のランプが消えない; 何のエラーが出てるの; 警告が点いたけどなぜ`,
  ],
  'trouble vehicle': [
    `xe có vấn đề gì không; tình trạng xe thế nào; xe có gì khiến mình phải lo không; con xe dạo này sao rồi; xe có bệnh gì không; xe còn ngon lành chứ; xe có chỗ nào không ổn`,
    `is there anything wrong with my car; is my car okay; is anything up with the car; how's she doing; does the car feel well; should anything about the car bother me; is my ride in good nick;
     anything wrong under the hood; is something up with the car`,
    `車に問題はない; 車の状態はどう; 車の具合どう; この車どこか悪いとこある; 愛車は元気にしてる; 車で気をつけることある; 最近の車の調子は; 車の具合は; 旅行の前に見ておくところある; 車のコンディションは`,
  ],
  'danger drive': [
    `xe có an toàn để chở con đi học không; chở cả nhà đi xa được không; xe vậy chạy đi xa nổi không; cái đầu tiên có nguy hiểm không; cứ thế mà chạy có sao không; mai đi xa được không với xe này; giờ còn dám chạy không`,
    `can I take it on a long trip like this; is it safe to drive home; is it fit for the highway; am I safe driving it as it is; will it survive a trip to the mountains;
     can I keep going like this`,
    `このまま遠くまで乗って平気; この状態で旅行に行ける; 今のまま走り続けて問題ない; 高速に乗っても大丈夫な状態`,
  ],
  speed: [
    `mình đang chạy mấy cây giờ; xe đang phóng nhanh cỡ nào`,
    `how quick am I going; what am I doing right now in km an hour`,
    `今何キロで走ってる; 今どのくらい飛ばしてる`,
  ],
  revs: [
    `máy đang quay mấy ngàn vòng; vòng máy hiện giờ`,
    `how fast is the engine turning; what are the revs at`,
    `エンジン何回転で回ってる; 今の回転いくつ`,
  ],
  heat: [
    `máy có bị nóng quá không; nhiệt độ máy có cao không; máy đang mấy độ; nước trong máy nóng cỡ nào`,
    `is the engine too hot; is the engine running hot; how warm is the engine; what temperature is the motor at`,
    `エンジン熱くなりすぎてない; エンジンの温度いくつ; 今エンジンは何度`,
  ],
  'battery health': [
    `bình ắc quy còn khoẻ không; ắc quy yếu chưa; pin xe còn mấy phần trăm; ắc quy có sắp chết không`,
    `is the battery about to give up; how strong is my battery; how's the charge in the battery; is the battery holding up`,
    `バッテリー弱ってきてない; バッテリーまだもつかな; バッテリーの元気度; 電池あと何パーセント`,
  ],
  weather: [
    `ngoài đường trời đất thế nào; nay có mưa gió gì không; ngoài kia nóng cỡ nào`,
    `is it going to be wet out there; what's it like outside; do I need a jacket for the ride`,
    `外の天気どんな感じ; 外は寒い; 雨降ってる`,
  ],
  rescue: [
    `cho xin số cứu hộ; số cứu hộ là số mấy; hư xe giờ gọi ai`,
    `give me the number for roadside assistance; what's the number of the tow truck; who do I call for help now`,
    `ロードサービスの番号は; レッカーはどこに電話すればいい`,
  ],
  'station where': [
    `quanh đây có cây nào bán xăng; chỗ nào gần đây đổ xăng được; trạm xăng nào tiện đường; kiếm cây xăng gần đây`,
    `where can I get petrol around here; is there a pump close by; somewhere to fill up near me; nearest place with petrol`,
    `この辺でガソリン入れられる所; 近所にスタンドある; 一番近い給油できる店; どこで入れられる`,
  ],
  'charger where': [
    `quanh đây chỗ nào cắm sạc được; trụ sạc nào gần đây; kiếm chỗ sạc xe`,
    `where can I plug the car in around here; is there a charger close by; somewhere to charge nearby`,
    `この辺で充電できる所; 近くに充電器ある; どこで充電できるの`,
  ],

  [UNKNOWN]: [
    `máy tính xách tay còn pin không; laptop đầy pin chưa;
     mỗi tháng tiền ăn hết mấy; đồng hồ đeo tay thay pin khi nào; một ký thịt bao nhiêu;
     tủ lạnh có ổn không; điện thoại còn mấy phần trăm pin; máy tính của mình bị gì; hộ chiếu khi nào hết hạn; thẻ ngân hàng hết hạn khi nào;
     lần cuối đi khám bệnh là khi nào; con sông này dài bao nhiêu; mua quần áo hết bao nhiêu; tiền học tháng này; giá thịt hôm nay; giá nhà bao nhiêu;
     nhà thuốc gần nhất ở đâu; quán cà phê nào gần đây; nhà hàng gần đây; chuyến xe buýt tới khi nào; sân bay cách đây bao xa; khách sạn hết bao nhiêu tiền;
     hôm qua đi bộ mấy bước; nước nóng chưa; mẹ mình khoẻ không; lần tới họp khi nào;
     gần đây có chỗ nào sửa xe không; tiệm vá lốp gần nhất; xăng mai có tăng không; lốp bơm mấy ký là chuẩn; chuyến dài nhất là chuyến nào;
     số điện thoại của gara; nhậu rồi lái xe phạt sao; biển số xe là gì; đèn dầu đỏ có sao không; xe này mua hồi nào;
     ai bán xe cho mình; bình xăng chứa mấy lít; mình hay đổ loại nào; đổ ở cây nào hoài; trả tiền cho ai; xe có bị phạt nguội không; vượt đèn đỏ phạt bao nhiêu; chạy quá tốc độ bị phạt mấy triệu; đi ngược chiều phạt sao; quên bằng lái bị phạt không; đường này có kẹt không;
     cao tốc giờ có đông không; kể chuyện vui đi; hát một bài đi; bạn bao nhiêu tuổi; nên mua xe gì; nên mua xe hãng nào bền; xe nào đẹp hơn;
     xe thằng bạn tốn bao nhiêu xăng; xe của vợ mình bảo dưỡng khi nào; hàng xóm đi xe gì; thủ đô nước Pháp là gì; ai là tổng thống mỹ;
     tối nay ăn gì; giá vàng hôm nay; tỷ giá đô la; vé máy bay đi Đà Nẵng bao nhiêu; trận bóng tối qua ai thắng; xe bán lại được mấy triệu;
     làm sao thay lốp; tự thay nhớt thế nào; bơm lốp mấy kg; xe đậu ở đâu; chìa khoá mình để đâu; mấy giờ rồi; hôm nay thứ mấy;
     còn bao lâu tới nơi; đi Vũng Tàu đường nào; đi Đà Lạt bao xa; gửi xe ở đâu; ai đang lái xe; xe này mấy chỗ; xe nặng bao nhiêu;
     màu xe là gì; lương tháng này bao nhiêu; tiền nhà tháng này; điện nước tháng này; tiền điện thoại hết bao nhiêu; tiền ăn tháng trước;
     xe bảo hành tới khi nào; vay mua xe còn nợ bao nhiêu; gara nào làm tốt; thợ nào giỏi; xăng mai lên hay xuống; xăng năm sau giá sao;
     tại sao xăng đắt vậy; ai phát minh ra ô tô; đừng nói nữa; đừng tính tiền xăng; không hỏi về xe; tôi không muốn biết; không phải cái đó;
     xe có mùi lạ; xe kêu cót két; cửa kính không lên; máy lạnh không mát; bluetooth kết nối sao; dịch giúp câu này; một cộng một bằng mấy`,
    `average food budget per month; when did I change the battery in my watch; how much is a kilo of meat;
     is my fridge okay; how much battery does my phone have; what's wrong with my computer; when does my passport expire; when does my bank card run out;
     when did I last see the doctor; how long is this river; how much did I spend on clothes; school fees this month; price of meat today; how much is a house;
     where's the nearest pharmacy; is there a coffee shop nearby; any good restaurant near here; when does the next bus leave; how far is the airport;
     how much was the hotel; how many steps did I walk yesterday; is the coffee hot; how is my mother; when is my next meeting; what's my best score in the game;
     nearest mechanic; where can I get a puncture fixed; is there a repair shop nearby; will fuel get cheaper next week; what was my longest trip;
     what's my licence plate; do I have roadside assistance; what happens if I skip it;
     is premium fuel worth it; when did I buy the car; who sold me the car; how big is the tank; what fuel do I usually use; who got that money;
     which station do I use most; drunk driving fine; trip meter says 320; what's the fine for running a red light; how much is a speeding ticket; will I get fined without a helmet; is there traffic on the highway;
     how busy is the road to the airport; tell me a joke; sing me a song; how old are you; which car should I buy; is a mazda better than a toyota;
     what does my friend's car burn; when is my wife's car due for service; what does my neighbour drive; what's the capital of france;
     who is the president; what should I have for dinner; what's the price of gold; dollar exchange rate; how much is a flight to hanoi;
     who won the match last night; what could I sell it for; what is my car worth; how do I change a tyre; how do I change the oil myself;
     what pressure do the tyres need; where did I park; where are my keys; what time is it; what day is it today; how long until we get there;
     what's the best way to the beach; how far is it to da lat; where can I park; who is driving my car; how many seats does it have;
     how heavy is the car; what colour is my car; how much do I earn; what's my rent this month; my phone bill; how much did I spend on food last month;
     how much were groceries; how long is the warranty; how much do I still owe on the car loan; which garage is any good;
     will petrol go up tomorrow; why is petrol so expensive; who invented the car; stop talking; don't count the petrol; I wasn't asking about the car;
     I don't want to know; not that one; the car smells funny; something is rattling; the window won't close; the air con isn't cold;
     how do I pair my phone; translate this for me; what's two plus two; how was your weekend; what's a good movie; did my brother refuel his car;
     can you drive; do you like me; how much did my son's bike cost; how much is a new car`,
    `生命保険の更新はいつ; 健康保険いくら; 火災保険の期限; 旅行保険に入ってる; ビザはいつ切れる; 在留カードの期限; パスポートの更新; 労働許可証の期限;
     自転車のタイヤを替えたのはいつ; 浄水器のフィルター交換はいつ; エアコンの掃除いつした; 家のガス代いくら; 水道代いくら; 家の電気代; 部屋の契約更新はいつ;
     タクシー代いくら使った; グラブにいくら使った; 飲み会でいくら使った; 子供の学費いくら; ゴルフ代いくら; 飛行機代いくらだった; 美容院に最後に行ったのはいつ;
     健康診断はいつ; 歯医者いつ行ったっけ; 犬の予防接種いつ; 今の為替レート; 日本円でいくら; タイヤのサイズは; タイヤのメーカーは; オイルの粘度は; オイルは何がいい;
     オイルって何; どのガソリンを入れればいい; 自分でオイル交換できる; 免許の書き換えどこでやるの; 日本の免許で運転できる; 名義変更はどうする; ナンバーの変更どうやる;
     ドライブレコーダーの映像; 鍵を失くした; 窓ガラスにヒビ; 車のローンの残り; 中古車いくら; 車を買い替えたい; ヘルメットどこで買える; 雨具どこで買える;
     日本まで何キロ; 隣の家の車; 会社の車の保険; レンタカーいくら; レンタルバイクの値段; 運転手の給料いくら; 運転手さん何時に来る; 駐輪場どこ; 洗車できるところ近くにある;
     食費の平均は; 腕時計の電池を替えたのはいつ; 肉1キロいくら;
     冷蔵庫は大丈夫; スマホの電池あと何パーセント; パソコンの調子が悪い; パスポートの期限はいつ; 銀行カードの期限は; 最後に医者に行ったのはいつ; この川の長さは;
     服にいくら使った; 今月の学費; 肉の値段; 家はいくら; 近くに薬局ある; 近くのカフェ; この辺のレストラン; 次のバスはいつ; 空港まで何キロ; ホテル代はいくらだった;
     昨日は何歩歩いた; コーヒーは熱い; 母は元気; 次の会議はいつ; ゲームの最高スコアは;
     近くの修理屋; パンク修理できる店ある; この辺の整備工場; 来週ガソリン安くなるかな; 一番長く走ったのはどの日; ナンバーは何番;
     ロードサービスに入ってる; やらないとどうなる; ハイオクにする意味ある; この車いつ買った; 誰から買った; タンクの容量; いつも何入れてる; 誰に払った;
     よく行くスタンドは; 飲酒運転の罰金; トリップメーターが320; 信号無視の罰金いくら; スピード違反でいくら取られる; ヘルメットなしだと罰金; 高速は混んでる; 空港までの道は渋滞してる; 面白い話して; 歌って; 何歳;
     どの車を買えばいい; マツダとトヨタどっちがいい; 友達の車の燃費; 妻の車の点検いつ; 隣の人は何に乗ってる; フランスの首都は; 大統領は誰;
     夕飯何がいい; 金の価格; ドルの為替レート; ハノイまでの飛行機代; 昨日の試合どっちが勝った; この車いくらで売れる; 車の価値は;
     タイヤ交換のやり方; 自分でオイル替えるには; 空気圧はいくつにすればいい; どこに停めたっけ; 鍵どこ; 今何時; 今日何曜日; あとどれくらいで着く;
     海までの近道; ダラットまで何キロ; どこに駐車できる; 誰が運転してる; 何人乗り; 車の重さ; 車の色; 給料いくら; 今月の家賃; 携帯代いくら;
     先月の食費; 保証はいつまで; ローンの残りいくら; いい整備工場は; 明日ガソリン上がる; なんでガソリン高いの; 車を発明したのは誰; 黙って;
     ガソリンは数えないで; 車の話じゃない; 知りたくない; それじゃない; 変な匂いがする; ガタガタ音がする; 窓が閉まらない; エアコンが効かない;
     スマホのつなぎ方; これ翻訳して; 1足す1は; 週末どうだった; おすすめの映画; 兄のバイクいくらした; 新車っていくら`,
  ],
}
