import type {Text} from '../http/language'
import {itemsFor} from '../maintenance/items'
import type {Market} from '../markets/markets'
import {isElectric, isMotorbike} from '../vehicles/vehicle'
import type {Facts} from './facts'
import type {PillarKey} from './score'

/** What the owner can add so that a pillar can be judged; undefined where such a vehicle has no use for it. */
export function whatToAdd(
  pillar: PillarKey,
  {kind, unconfirmed, car}: Facts,
  market: Market,
): Text | undefined {
  // Motorbikes seldom have a socket for an adapter. A car that has one tells more by driving.
  if (pillar === 'b' && (isMotorbike(kind) || car)) return undefined
  if (pillar === 'c' && isElectric(kind)) return undefined
  if (pillar === 'a' && unconfirmed.some(({isPaper}) => !isPaper)) return confirmation
  const hasInspection =
    market.features.legal_reminders && itemsFor(kind).some(({loai}) => loai === 'dang_kiem')
  return pillar === 'd' && !hasInspection ? insurance : missing[pillar]
}

const missing: Record<PillarKey, Text> = {
  a: {
    vi: 'Thêm lời nhắc bảo dưỡng',
    en: 'Add maintenance reminders',
    ja: 'メンテナンスのリマインダーを追加',
  },
  b: {vi: 'Kết nối thiết bị OBD2', en: 'Connect an OBD2 adapter', ja: 'OBD2アダプターを接続'},
  c: {
    vi: 'Ghi đổ xăng đầy bình kèm số km',
    en: 'Log full tanks with the odometer',
    ja: '満タン給油を走行距離と一緒に記録',
  },
  d: {
    vi: 'Thêm hạn đăng kiểm và bảo hiểm',
    en: 'Add inspection and insurance dates',
    ja: '車検と保険の期限を追加',
  },
}
const confirmation: Text = {
  vi: 'Xác nhận lời nhắc bảo dưỡng',
  en: 'Confirm the maintenance reminders',
  ja: 'メンテナンスのリマインダーを確認',
}
const insurance: Text = {
  vi: 'Thêm hạn bảo hiểm',
  en: 'Add the insurance date',
  ja: '保険の期限を追加',
}
