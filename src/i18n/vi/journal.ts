export const journal = {
  'timeline.empty': 'Chưa có sự kiện nào',
  'timeline.filter_refuel': 'Nhiên liệu',
  'timeline.filter_refuel_xang': 'Xăng',
  'timeline.filter_refuel_dau': 'Dầu',
  'timeline.filter_service': 'Bảo dưỡng',
  'timeline.filter_journal': 'Nhật ký',
  'timeline.load_error': 'Không tải được nhật ký',
  'stats.tab_timeline': 'Dòng thời gian',
  'stats.tab_reports': 'Báo cáo',
  'stats.tab_trips': 'Hành trình',
  'journal.gps_trip_title': 'Chuyến đi {{km}} km',
  'journal.obd_session_title': 'Phiên kết nối OBD2',
}
