import type {journal as vi} from '../vi/journal'

export const journal: Record<keyof typeof vi, string> = {
  'timeline.empty': '記録はまだありません',
  'timeline.filter_refuel': '燃料',
  'timeline.filter_refuel_xang': 'ガソリン',
  'timeline.filter_refuel_dau': '軽油',
  'timeline.filter_service': 'メンテナンス',
  'timeline.filter_journal': 'すべて',
  'timeline.load_error': '記録を読み込めませんでした',
  'stats.tab_timeline': 'タイムライン',
  'stats.tab_reports': 'レポート',
  'stats.tab_trips': '走行記録',
  'journal.gps_trip_title': '{{km}} kmの走行',
  'journal.obd_session_title': 'OBD2接続',
}
