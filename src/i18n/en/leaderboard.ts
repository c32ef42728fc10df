import type {leaderboard as vi} from '../vi/leaderboard'

export const leaderboard: Record<keyof typeof vi, string> = {
  'leaderboard.title': 'Leaderboard',
  'leaderboard.in_top': "You're in the Top {{n}}.",
  'leaderboard.keep_going': 'Keep it up to climb into the Top {{n}}!',
  'leaderboard.not_ranked_yet': "You don't have data for this category yet",
  'leaderboard.hero_no_data_hint':
    'Log a refuel / service / odometer reading today to start ranking.',
  'leaderboard.total_participants_market': 'Out of {{n}} active users in the {{market}} market',
  'leaderboard.top_n_label': 'Top {{n}} {{label}}',
  'leaderboard.empty': 'No one has made this leaderboard today.',
  'leaderboard.tied_count': '+{{n}} tied',
}
