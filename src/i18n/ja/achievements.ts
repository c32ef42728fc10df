import type {achievements as vi} from '../vi/achievements'

export const achievements: Record<keyof typeof vi, string> = {
  'achievements.title': '実績',
  'achievements.badges_earned': 'バッジ獲得',
  'achievements.max_level': '最高レベルです。',
  'achievements.to_next_level': 'あと{{to_next}}個のバッジで{{next_name}}に到達',
  'achievements.ladder_start': 'スタート',
  'achievements.ladder_here': '現在のレベル',
  'achievements.secret_title': 'シークレット',
  'achievements.hidden_badge': '隠しバッジ',
  'achievements.earned_label': '獲得済み',
  'achievements.badge_title_untranslated': '実績',
  'achievements.badge_description_untranslated': 'この言語の説明はまだありません。',
  'achievements.badge_progress_untranslated': '進み具合は表示できません',
  'achievements.badge.repair_five.title': '故障解決の達人',
  'achievements.badge.repair_five.description':
    'OBD2で見つけた故障コード (DTC) を{{count}}件解決する。',
  'achievements.badge.health_score.description': '愛車の健康スコアを{{score}}点以上に保つ。',
  'achievements.badge.monthly_record.description': '12か月続けて、毎月1回以上記録する。',
  'achievements.badge.gps_distance.description': 'GPSで{{distance}} kmの走行を記録する。',
  'achievements.badge.gps_trips.description': 'GPSで{{trips}}回の走行を記録する。',
  'achievements.badge.obd_days.description': '合計{{days}}日、OBD2に接続する。',
  'achievements.badge.obd_trips.description': 'OBD2アダプターをつないで{{trips}}回走る。',
  'achievements.progress.months': '{{current}} / {{total}}か月',
  'achievements.progress.trips': '{{current}} / {{total}}回',
  'achievements.progress.dtc': '{{current}} / {{total}}件',
  'achievements.tier_group': 'グループ{{n}}',
}
