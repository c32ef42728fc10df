import type {shell as vi} from '../vi/shell'

export const shell: Record<keyof typeof vi, string> = {
  'nav.tab_dashboard': 'ホーム',
  'nav.tab_services': 'メンテナンス',
  'nav.tab_vehicles': '愛車',
  'nav.tab_profile': 'プロフィール',
  'nav.tab_stats': '統計',
  'nav.tab_manage': '管理',
  'tab_bar.add_refuel': '給油を記録',
  'tab_bar.add_service': 'メンテナンスを記録',
  'tab_bar.add_reminder': 'リマインダーを追加',
  'tab_bar.update_odo': '走行距離を更新',
  'network.offline': 'オフラインです。',
  'network.online': '接続が戻りました。',
  'network.offline_toast': 'オフラインです。接続が戻ると自動で同期します。',
  'network.online_toast': '接続が戻りました。データを同期中...',
  'app_error.boundary_message': '問題が発生しました。アプリを開き直してください。',
  'app_error.retry': '再試行',
}
