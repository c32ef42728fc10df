import {accountOf, inOwnUnits} from '../accounts/account'
import {dayIn} from '../days'
import {sum} from '../figures'
import {factsOf, scored} from '../health/facts'
import {healthScore} from '../health/score'
import {html} from '../http/html'
import {type Language, type Text, text} from '../http/language'
import {dateText, distanceText, moneyText} from '../http/wording'
import {marketOf} from '../markets/markets'
import {servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'

/**
 * What a buyer may know of a vehicle. Only what is named here leaves the account: no VIN or engine
 * number, no notes, no receipts, and nothing that was never recorded.
 */
export function notebookPage(store: Store, vehicle: VehicleRow, language: Language, now: Date) {
  const market = inOwnUnits(marketOf(vehicle.country_code), accountOf(store, vehicle.account_id))
  const km = (odometer: number | null) => odometer !== null && distanceText(odometer, market)
  const money = (amount: number) => moneyText(amount, market)
  const services = servicesOf(store, vehicle.id)
  const spent = sum(services.map(({chi_phi}) => chi_phi ?? 0))
  const score = healthScore(scored(factsOf(store, vehicle, now)))
  const {tank_capacity_l, consumption_official, ngay_mua} = vehicle

  const facts: [Text, string | number | false | null][] = [
    [words.plate, vehicle.bien_so],
    [words.model, [vehicle.make, vehicle.model].filter(Boolean).join(' ')],
    [words.year, vehicle.nam],
    [words.fuel, fuels[vehicle.fuel_type]?.[language] ?? vehicle.fuel_type],
    [words.tank, tank_capacity_l && `${tank_capacity_l} L`],
    [words.consumption, consumption_official && `${consumption_official} L/100km`],
    [words.purchased, ngay_mua && dateText(ngay_mua)],
    [words.odometer, km(vehicle.odo_hien_tai)],
    [words.health, score && `${score.total}/100`],
    [words.count, services.length],
    [words.total, spent > 0 && money(spent)],
  ]
  const title = vehicle.ten
  const content = html`
<dl>${facts.flatMap(([label, fact]) =>
    fact || fact === 0 ? html`<div><dt>${label[language]}</dt><dd>${fact}</dd></div>` : [],
  )}</dl>
<h2>${words.history[language]}</h2>
${services.length === 0 && html`<p>${words.none[language]}</p>`}
<ol>${services.map(
    ({hang_muc, ngay, odometer, noi_lam, chi_phi}) => html`
<li><span>${hang_muc}</span>${!!chi_phi && html`<b>${money(chi_phi)}</b>`}
<small>${[dateText(ngay), km(odometer), noi_lam].filter(Boolean).join(' · ')}</small></li>`,
  )}</ol>
<p><small>Tarquel · ${dateText(dayIn(market.timezone, now))}</small></p>`
  return {language, title, content}
}

const words = {
  plate: text('Biển số', 'License plate', 'ナンバープレート'),
  model: text('Dòng xe', 'Model', '車種'),
  year: text('Đời xe', 'Model year', '年式'),
  fuel: text('Nhiên liệu', 'Fuel', '燃料'),
  tank: text('Bình xăng', 'Tank', 'タンク'),
  consumption: text('Tiêu hao theo hãng', 'Official consumption', 'カタログ燃費'),
  purchased: text('Ngày mua', 'Purchased', '購入日'),
  odometer: text('ODO', 'Odometer', '走行距離'),
  health: text('Điểm sức khoẻ', 'Health score', '健康スコア'),
  count: text('Lần bảo dưỡng', 'Services', 'メンテナンス回数'),
  total: text('Tổng chi bảo dưỡng', 'Maintenance total', 'メンテナンス費の合計'),
  history: text('Lịch sử bảo dưỡng', 'Maintenance history', 'メンテナンス履歴'),
  none: text(
    'Chưa có lịch sử bảo dưỡng nào.',
    'No maintenance history yet.',
    'メンテナンス履歴はまだありません。',
  ),
}

const fuels: Partial<Record<string, Text>> = {
  Xăng: text('Xăng', 'Petrol', 'ガソリン'),
  Dầu: text('Dầu', 'Diesel', '軽油'),
  Điện: text('Điện', 'Electric', '電気'),
  Khác: text('Khác', 'Other', 'その他'),
}
