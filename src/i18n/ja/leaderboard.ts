import type {leaderboard as vi} from '../vi/leaderboard'

export const leaderboard: Record<keyof typeof vi, string> = {
  'leaderboard.title': 'ランキング',
  'leaderboard.in_top': 'トップ{{n}}に入っています。',
  'leaderboard.keep_going': 'この調子でトップ{{n}}を目指しましょう！',
  'leaderboard.not_ranked_yet': 'この部門の記録はまだありません',
  'leaderboard.hero_no_data_hint':
    '今日の給油、メンテナンス、走行距離のどれかを記録すると、ランキングに参加できます。',
  'leaderboard.total_participants_market': '{{market}}の利用者{{n}}人中',
  'leaderboard.top_n_label': '{{label}} トップ{{n}}',
  'leaderboard.empty': '今日のランキングにはまだ誰もいません。',
  'leaderboard.tied_count': '同順位 +{{n}}人',
}
