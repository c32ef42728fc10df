export const obd = {
  'obd.connected': 'Đã kết nối',
  'obd.disconnected': 'Mất kết nối',
  'obd.not_connected': 'Chưa kết nối thiết bị OBD2',
  'obd.banner_connected': 'OBD2 · {{name}}',
  'obd.toast_connected': 'Đã kết nối OBD2 · {{name}}',
  'obd.toast_reconnected': 'Đã kết nối lại OBD2',
  'obd.toast_session_saved': 'Đã lưu dữ liệu lái xe ({{minutes}} phút)',
  'obd.entry_desc': 'Đọc thông số xe theo thời gian thực',
  'obd.entry_last_seen': '{{n}} ngày chưa kết nối',
  'obd.entry_connected': 'Đã kết nối - bấm để mở',
  'obd.report_entry_desc': 'Thông số ECU của lần kết nối gần nhất',
  'obd.auto_connect_prompt_badge': 'Gợi ý kết nối',
  'obd.auto_connect_prompt_title': 'Thiết bị OBD2 đã sẵn sàng',
  'obd.auto_connect_prompt_body':
    '{{name}} sẽ tự kết nối sau {{seconds}} giây. Chưa sẵn sàng thì bạn cứ đóng lại.',
  'obd.auto_connect_prompt_hint': 'Xe: {{vehicle}}',
  'obd.auto_connect_prompt_connect': 'Kết nối ngay',
  'obd.auto_connect_prompt_connecting_title': 'Đang kết nối OBD2',
  'obd.auto_connect_prompt_connecting_body': 'Đang kết nối với {{name}}, bạn đợi chút nhé.',
  'obd.auto_connect_prompt_connecting_cta': 'Đợi chút...',
  'obd.auto_connect_prompt_canceling_title': 'Đang huỷ kết nối',
  'obd.auto_connect_prompt_canceling_body': 'Đang dừng kết nối với {{name}}...',
  'obd.auto_connect_prompt_canceling_cta': 'Đang huỷ...',
  'obd.auto_connect_prompt_cancel': 'Huỷ kết nối',
  'obd.auto_connect_prompt_disable': 'Tắt tự động kết nối',
  'obd.auto_connect_connected_title': 'Đã kết nối OBD2',
  'obd.auto_connect_connected_body':
    '{{name}} đã kết nối và đang chạy nền. Bấm "Mở" khi bạn sẵn sàng.',
  'obd.auto_connect_connected_open': 'Mở',
  'obd.nfc_no_vehicle_title': 'Chưa có xe',
  'obd.nfc_no_vehicle_body': 'Thêm xe vào Tarquel trước khi dùng thẻ NFC / liên kết nhanh này.',
  'obd.shared_device_warning':
    'Xe này cũng đang được kết nối từ {{name}}. Dữ liệu giữa các máy có thể lệch nhau.',
  'obd.fg_notif_title': 'Tarquel - đang theo dõi OBD2',
  'obd.fg_notif_body': 'Giữ kết nối khi bạn khoá màn hình lúc đang lái. Chạm để mở app.',
  'obd.rest_notif_title': 'Đã ngắt kết nối OBD2',
  'obd.rest_notif_body':
    'Xe tắt máy đã 30 phút, nên Tarquel ngắt kết nối để đỡ hao ắc quy và pin điện thoại.',
  'obd.bluetooth_unavailable': 'Bluetooth chưa sẵn sàng, kiểm tra lại trên máy.',
  'obd.bluetooth_off': 'Bluetooth đang tắt, bật lên để kết nối OBD2.',
  'obd.bluetooth_unsupported': 'Máy này không hỗ trợ Bluetooth BLE nên không kết nối được OBD2.',
  'obd.permission_denied': 'Chưa có quyền Bluetooth. Mở Cài đặt để cấp quyền.',
  'obd.location_services_off':
    'Cần bật định vị để quét Bluetooth - đây là yêu cầu của Android, không phải app theo dõi bạn.',
  'obd.connect_hw_timeout':
    'Kết nối quá lâu không phản hồi - có thể do chip Bluetooth của thiết bị này. Thử lại hoặc khởi động lại màn hình ô tô.',
  'obd.connect_in_progress': 'Đang kết nối thiết bị khác, vui lòng đợi',
  'obd.scan_start_failed':
    'Không thể bắt đầu quét Bluetooth - có thể do quét quá nhiều lần liên tục vừa rồi. Đợi khoảng 1 phút rồi thử lại, hoặc tắt Bluetooth bật lại trên màn hình ô tô.',
  'obd.no_serial_channel':
    'Thiết bị không có kênh truyền lệnh (không phải thiết bị OBD2?). Thử quét lại hoặc chọn thiết bị khác.',
  'obd.init_failed': 'Không khởi động được thiết bị OBD2 (ELM327), bạn thử kết nối lại nhé.',
  'obd.guide_img_pending': 'Sắp có hình minh hoạ',
  'obd.map_zoom_in': 'Phóng to',
  'obd.map_zoom_out': 'Thu nhỏ',
  'obd.gauge_theme_entry_title': 'Kiểu đồng hồ',
  'obd.range_coolant_ok': 'Bình thường',
  'obd.range_coolant_warn': 'Hơi cao, nên theo dõi',
  'obd.range_coolant_critical': 'Quá nhiệt',
  'obd.range_coolant_warming': 'Máy chưa nóng',
  'obd.range_coolant_slow': 'Máy lâu nóng',
  'obd.range_coolant_explain':
    'Dưới 70°C là máy còn đang ấm lên. Từ 105°C là cao, từ 110°C là quá nhiệt.',
  'obd.range_voltage_ok': 'Sạc bình thường',
  'obd.range_voltage_low': 'Sạc yếu',
  'obd.range_voltage_critical': 'Không sạc',
  'obd.range_voltage_high': 'Sạc quá áp',
  'obd.range_voltage_explain':
    'Khi máy nổ, dưới 12.8V là sạc yếu, dưới 12.2V là gần như không sạc, trên 15.5V là quá cao.',
  'obd.range_rpm_ok': 'Vòng tua bình thường',
  'obd.range_rpm_high': 'Cao hơn bình thường',
  'obd.range_rpm_low': 'Thấp bất thường',
  'obd.range_rpm_warming': 'Máy chưa nóng',
  'obd.range_rpm_explain':
    'Khi máy đã nóng và xe đứng yên, dưới 500 vòng/phút là quá thấp, trên 1200 vòng/phút là quá cao.',
  'obd.sentence_coolant_critical':
    'Nước làm mát {{value}}°C - máy đang quá nhiệt. Dừng xe ở chỗ an toàn và tắt máy.',
  'obd.sentence_coolant_warn':
    'Nước làm mát {{value}}°C - hơi cao so với mức thường 82-105°C, nên để ý thêm.',
  'obd.sentence_coolant_ok': 'Nước làm mát {{value}}°C - trong mức bình thường.',
  'obd.sentence_coolant_warming': 'Nước làm mát {{value}}°C - máy chưa nóng, chưa đánh giá được.',
  'obd.sentence_coolant_slow': 'Nước làm mát {{value}}°C - lẽ ra giờ này máy đã nóng.',
  'obd.sentence_voltage_critical':
    'Điện áp sạc {{value}}V - máy phát gần như không sạc, ắc-quy đang cạn dần. Kiểm tra ngay.',
  'obd.sentence_voltage_low':
    'Điện áp sạc {{value}}V - hơi thấp so với mức thường 12.8-15.5V, có thể máy phát sạc yếu.',
  'obd.sentence_voltage_ok': 'Điện áp sạc {{value}}V - trong mức bình thường.',
  'obd.sentence_voltage_high':
    'Điện áp sạc {{value}}V - vượt 15.5V, dễ hại ắc-quy và đồ điện trên xe. Nên kiểm tra sớm.',
  'obd.sentence_rpm_warming':
    'Vòng tua không tải {{value}} vòng/phút - máy chưa nóng, chưa đánh giá được.',
  'obd.sentence_rpm_high':
    'Vòng tua không tải {{value}} vòng/phút - cao hơn mức thường 500-1200, có thể hở đường gió nạp hoặc van không tải bị bẩn.',
  'obd.sentence_rpm_low':
    'Vòng tua không tải {{value}} vòng/phút - thấp bất thường, dễ chết máy khi dừng xe.',
  'obd.sentence_rpm_ok': 'Vòng tua không tải {{value}} vòng/phút - trong mức bình thường.',
  'obd.rule.charging_voltage_low.title': 'Điện áp sạc thấp - nghi máy phát yếu',
  'obd.rule.charging_voltage_low.action':
    'Điện áp khi máy nổ thấp hơn bình thường: máy phát sạc yếu. Kiểm tra máy phát, dây curoa và cọc ắc-quy, kẻo hết điện giữa đường.',
  'obd.rule.charging_voltage_critical_low.title': 'Điện áp sạc rất thấp - nghi máy phát KHÔNG sạc',
  'obd.rule.charging_voltage_critical_low.action':
    'Điện áp khi máy nổ quá thấp: máy phát gần như không phát điện, ắc-quy đang cạn dần - xe có thể chết máy và KHÔNG đề lại được. Về nơi an toàn hoặc gọi cứu hộ, kiểm tra máy phát và dây curoa ngay.',
  'obd.rule.charging_voltage_high.title': 'Điện áp sạc quá cao - nghi tiết chế lỗi',
  'obd.rule.charging_voltage_high.action':
    'Điện áp quá cao, hại ắc-quy và đồ điện tử. Kiểm tra tiết chế và máy phát sớm.',
  'obd.overheated_advice':
    'Trước đó máy bị quá nóng: đợi máy nguội rồi mới mở nắp két nước. Kiểm tra nước làm mát, quạt và van hằng nhiệt trước khi đi tiếp.',
  'obd.rule.engine_overheat.title': 'Động cơ quá nhiệt',
  'obd.rule.engine_overheat.action':
    'Nước làm mát quá nóng: dừng xe ở chỗ an toàn, KHÔNG mở nắp két nước khi máy nóng. Kiểm tra nước làm mát, quạt và van hằng nhiệt.',
  'obd.rule.engine_oil_overheat_suspect.title':
    'Nhiệt độ dầu máy cao bất thường - nghi dầu xuống cấp nhanh',
  'obd.rule.engine_oil_overheat_suspect.action':
    'Dầu máy quá nóng: dầu xuống cấp nhanh, bôi trơn kém đi và máy mau mòn. Kiểm tra mức nhớt và két làm mát nhớt (nếu có), tránh chở nặng hay kéo xe đường dài cho tới khi kiểm tra xong. Không gấp như khi nước làm mát quá nhiệt.',
  'obd.rule.thermostat_stuck_open_suspect.title': 'Máy lâu nóng - nghi van hằng nhiệt kẹt mở',
  'obd.rule.thermostat_stuck_open_suspect.action':
    'Chạy hơn 10 phút mà nước làm mát vẫn chưa đủ nóng: kiểm tra van hằng nhiệt (triệu chứng của mã P0128). Để lâu sẽ hao xăng và mau mòn máy.',
  'obd.rule.high_idle_warm.title': 'Vòng tua không tải cao bất thường khi máy đã nóng',
  'obd.rule.high_idle_warm.action':
    'Máy nóng, xe đứng yên mà vòng tua vẫn cao: nghi hở đường gió sau bướm ga hoặc van không tải bẩn (triệu chứng của mã P0507). Vệ sinh bướm ga và kiểm tra ống chân không.',
  'obd.finding_generic_title': 'Cảnh báo chẩn đoán',
  'obd.finding_generic_action': 'Xem chi tiết cảnh báo và đưa xe đi kiểm tra nếu cần.',
  'obd.dtc_notif_title': 'Phát hiện mã lỗi mới',
  'obd.dtc_notif_body_single': 'Xe của bạn vừa xuất hiện mã lỗi {{code}}. Chạm để xem chi tiết.',
  'obd.dtc_notif_body_multi': 'Xe của bạn vừa xuất hiện {{count}} mã lỗi mới: {{codes}}',
  'obd.driving_score_band_good': 'Tốt',
  'obd.driving_score_band_fair': 'Khá',
  'obd.driving_score_band_poor': 'Cần cải thiện',
}
