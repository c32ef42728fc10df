export const leaderboard = {
  'leaderboard.title': 'Bảng xếp hạng',
  'leaderboard.in_top': 'Bạn đang trong Top {{n}}.',
  'leaderboard.keep_going': 'Cố thêm chút nữa để vào Top {{n}} nhé!',
  'leaderboard.not_ranked_yet': 'Bạn chưa có dữ liệu ở hạng mục này',
  'leaderboard.hero_no_data_hint':
    'Ghi một lần đổ xăng, bảo dưỡng hoặc ODO hôm nay để được xếp hạng.',
  'leaderboard.total_participants_market': 'Trong số {{n}} người đang dùng tại {{market}}',
  'leaderboard.top_n_label': 'Top {{n}} {{label}}',
  'leaderboard.empty': 'Hôm nay chưa có ai lên bảng.',
  'leaderboard.tied_count': '+{{n}} đồng hạng',
}
