import {badgeTitle} from '../achievements/badges'
import type {Language, Text} from '../http/language'
import {itemName} from '../maintenance/items'
import {urgencyOf} from '../obd/codeSeverity'
import type {Fact} from './facts'

type Worded = {
  title: string
  detail: string
  icon: string
  severity: 'urgent' | 'warn' | 'info'
  /** A link that the app's router knows. */
  url?: string
}

/** Said before the item: a list or a phone cuts away the end of a long one. */
const due: Record<'sap_toi' | 'toi_han' | 'qua_han', Text> = {
  sap_toi: {vi: 'Sắp đến hạn', en: 'Due soon', ja: 'まもなく期限'},
  toi_han: {vi: 'Đến hạn', en: 'Due', ja: '期限'},
  qua_han: {vi: 'Quá hạn', en: 'Overdue', ja: '期限切れ'},
}

export function wordFact(fact: Fact, language: Language): Worded {
  switch (fact.kind) {
    case 'due':
      return {
        title: `${due[fact.status][language]}: ${itemName(fact.hang_muc)[language]}`,
        detail: fact.vehicle.ten,
        icon: 'wrench',
        severity: fact.status === 'sap_toi' ? 'warn' : 'urgent',
        url: `/vehicles/${fact.vehicle.id}/reminders`,
      }
    case 'code':
      return {
        title: {
          vi: `Xe báo mã lỗi ${fact.code}`,
          en: `The car reports code ${fact.code}`,
          ja: `故障コード${fact.code}が検出されました`,
        }[language],
        detail: fact.vehicle.ten,
        icon: 'exclamation-triangle',
        severity: urgencyOf(fact.code, fact.make),
        url: `/obd2-history?vehicle=${fact.vehicle.id}`,
      }
    case 'badge':
      return {
        title: {
          vi: 'Bạn vừa nhận huy hiệu mới',
          en: 'You earned a new badge',
          ja: '新しいバッジを獲得しました',
        }[language],
        detail: badgeTitle(fact.badge, language),
        icon: 'medal',
        severity: 'info',
        url: '/achievements',
      }
    case 'month': {
      const [year, month] = fact.month.split('-')
      return {
        title: {
          vi: `Đã có báo cáo tháng ${month}/${year}`,
          en: `Your report for ${month}/${year} is ready`,
          ja: `${year}年${Number(month)}月のレポートができました`,
        }[language],
        detail: fact.vehicle.ten,
        icon: 'chart-bar',
        severity: 'info',
        url: `/reports?vehicle=${fact.vehicle.id}&ky=thang&at=${fact.month}-01`,
      }
    }
    case 'history_asked':
      return {
        title: {
          vi: `Chủ xe ${fact.vehicle_name} muốn xem lịch sử bảo dưỡng`,
          en: `The owner of ${fact.vehicle_name} wants to view maintenance history`,
          ja: `整備履歴の閲覧リクエストが届きました (${fact.vehicle_name})`,
        }[language],
        detail: `VIN ${fact.vin}`,
        icon: 'file-signature',
        severity: 'info',
        url: '/transfer-requests',
      }
    case 'history_answered':
      return {
        title: (fact.isShared ? shared : kept)[language],
        detail: `VIN ${fact.vin}`,
        icon: 'file-signature',
        severity: 'info',
        url: '/transfer-requests',
      }
  }
}

const shared: Text = {
  vi: 'Chủ xe trước đã chia sẻ lịch sử bảo dưỡng',
  en: 'The previous owner shared the maintenance history',
  ja: '前のオーナーが整備履歴を共有しました',
}
const kept: Text = {
  vi: 'Chủ xe trước không chia sẻ lịch sử bảo dưỡng',
  en: 'The previous owner did not share the maintenance history',
  ja: '前のオーナーは整備履歴を共有しませんでした',
}
