export const diagnose = {
  'obd.dtc_list_hint': 'Bấm vào mã lỗi để xem ý nghĩa, mức độ và chi phí sửa ước tính.',
  'obd.dtc_list_empty': 'Không có mã lỗi nào, hiện xe cũng không có cảnh báo gì.',
  'obd.dtc_list_unknown': 'Mã này chưa có mô tả chi tiết.',
  'obd.dtc_live_badge': 'đang có trên xe',
  'obd.dtc_gone': 'Xe không còn báo mã này',
  'obd.log_repair': 'Ghi việc sửa chữa',
  'obd.dtc_card_title': 'Mã lỗi hiện tại',
  'obd.dtc_confirmed': 'Đã xác nhận',
  'obd.dtc_pending': 'Chờ xác nhận',
  'obd.dtc_permanent': 'Mã lỗi thường trực',
  'obd.dtc_permanent_note': 'Không xoá được bằng nút bên dưới - tự mất sau vài lần chạy không lỗi.',
  'obd.dtc_none': 'Không có mã lỗi.',
  'obd.dtc_unread': 'Xe chưa cho biết có mã lỗi hay không.',
  'obd.dtc_unread_rest': 'Xe chưa cho biết hết mã lỗi, có thể còn mã khác.',
  'obd.dtc_unread_permanent': 'Xe không báo mã lỗi nào, nhưng chưa đọc được mã lỗi thường trực.',
  'obd.dtc_read_at': 'Xe báo lúc {{moment}}',
  'obd.dtc_reading': 'Đang đọc lại mã lỗi...',
  'obd.dtc_returned': 'Vừa xoá xong, xe lại báo {{codes}}: nguyên nhân vẫn còn.',
  'obd.dtc_clear_btn': 'Xoá mã lỗi',
  'obd.dtc_clear_confirm_title': 'Xoá mã lỗi?',
  'obd.dtc_clear_confirm_body':
    'Đèn báo lỗi động cơ sẽ tắt, nhưng nguyên nhân VẪN CÒN nên đèn có thể sáng lại sau vài lần chạy. Thông số lưu cùng mã lỗi sẽ mất, xe cũng phải tự kiểm tra khí thải lại từ đầu, vì vậy đừng đi đăng kiểm ngay sau khi xoá.',
  'obd.dtc_clear_confirm_body_electric':
    'Đèn báo lỗi sẽ tắt, nhưng nguyên nhân VẪN CÒN nên đèn có thể sáng lại. Thông số lưu cùng mã lỗi sẽ mất.',
  'obd.dtc_clear_confirm_cta': 'Xoá',
  'obd.dtc_clear_success': 'Đã xoá mã lỗi.',
  'obd.dtc_clear_fail': 'Không xoá được mã lỗi.',
  'obd.dtc_clear_fail_engine_running':
    'Xe từ chối vì máy đang nổ. Tắt máy (chỉ bật khoá ON, không nổ máy) rồi xoá lại.',
  'obd.dtc_clear_fail_not_supported':
    'Xe hoặc ECU này không cho xoá mã lỗi qua OBD2 thông thường. Cần máy chẩn đoán riêng của hãng.',
  'obd.dtc_clear_fail_no_response': 'Xe không phản hồi. Kiểm tra kết nối OBD2 rồi thử lại.',
  'obd.dtc_clear_fail_other_car':
    'Kết nối bị ngắt trong lúc chờ, có thể thiết bị đã cắm sang xe khác. Chưa xoá gì cả: xem lại mã lỗi của xe rồi hãy xoá.',
  'obd.dtc_clear_fail_unknown':
    'Xe từ chối lệnh xoá mã lỗi. Thử tắt máy rồi xoá lại; vẫn không được thì có thể cần máy chẩn đoán riêng của hãng.',
  'obd.dtc_clear_fail_electric':
    'Xe từ chối xoá mã lỗi. Bật nguồn nhưng đừng để xe ở trạng thái sẵn sàng chạy, rồi xoá lại; vẫn không được thì có thể cần máy chẩn đoán riêng của hãng.',
  'obd.dtc_view_detail': 'Xem chi tiết',
  'obd.freeze_frame_title': 'Thông số lúc xuất hiện mã lỗi',
  'obd.freeze_frame_empty': 'Xe không trả về thông số nào cho mã này.',
  'obd.sys_health_title': 'Sức khoẻ theo hệ thống',
  'obd.sys_health_subtitle': 'Thông số của từng hệ thống trên xe, cập nhật theo thời gian thực.',
  'obd.sys_overall': 'Tổng thể',
  'obd.sys_drive': 'Truyền động, pin',
  'obd.sys_engine': 'Động cơ',
  'obd.sys_cooling': 'Làm mát',
  'obd.sys_electrical': 'Hệ thống điện',
  'obd.sys_fuel': 'Nhiên liệu',
  'obd.sys_status_critical': 'Cần xử lý',
  'obd.sys_status_warn': 'Nên theo dõi',
  'obd.sys_status_ok': 'Bình thường',
  'obd.sys_status_na': 'Chưa có dữ liệu',
  'obd.sys_reading_rpm': 'Vòng tua',
  'obd.sys_reading_coolant': 'Nước làm mát',
  'obd.sys_reading_voltage': 'Điện áp',
  'obd.sys_reading_load': 'Tải động cơ',
  'obd.sys_reading_throttle': 'Bướm ga',
  'obd.sys_reading_fuel': 'Mức nhiên liệu',
  'obd.sys_not_connected': 'Kết nối OBD2 để xem sức khoẻ từng hệ thống.',
  'obd.sys_disclaimer':
    'Dựa trên thông số OBD2 đọc được ngay lúc này - chỉ để tham khảo, không thay được gara chẩn đoán.',
  'obd.warning_light': 'Đèn báo lỗi',
  'obd.warning_light_on': 'Đèn báo lỗi đang SÁNG',
  'obd.warning_light_off': 'Đèn báo lỗi đang TẮT',
  'obd.readiness_title': 'Đèn báo lỗi & kiểm tra khí thải',
  'obd.readiness_mil_on': 'Đèn báo lỗi động cơ đang SÁNG',
  'obd.readiness_mil_off': 'Đèn báo lỗi động cơ đang TẮT',
  'obd.readiness_dtc_count': '{{n}} mã lỗi đang lưu',
  'obd.readiness_disclaimer':
    'Chỉ để tham khảo, theo dữ liệu ECU lúc này - không thay được kết quả đăng kiểm thực tế.',
  'obd.readiness_not_available': 'Xe không trả về tình trạng kiểm tra khí thải.',
  'obd.readiness_status_ready': 'Đã kiểm tra xong',
  'obd.readiness_status_not_ready': 'Chưa kiểm tra xong',
  'obd.readiness_status_na': 'Xe không trang bị',
  'obd.readiness_monitor_misfire': 'Bỏ máy',
  'obd.readiness_monitor_fuelSystem': 'Hệ thống nhiên liệu',
  'obd.readiness_monitor_components': 'Linh kiện điều khiển',
  'obd.readiness_monitor_catalyst': 'Bầu xúc tác',
  'obd.readiness_monitor_heatedCatalyst': 'Bầu xúc tác có sấy',
  'obd.readiness_monitor_evapSystem': 'Thu hồi hơi xăng',
  'obd.readiness_monitor_secondaryAirSystem': 'Bơm gió phụ',
  'obd.readiness_monitor_o2Sensor': 'Cảm biến oxy',
  'obd.readiness_monitor_o2SensorHeater': 'Sấy cảm biến oxy',
  'obd.readiness_monitor_egrSystem': 'Tuần hoàn khí xả (EGR)',
  'obd.readiness_monitor_nmhcCatalyst': 'Bầu xúc tác NMHC',
  'obd.readiness_monitor_noxScr': 'Xử lý NOx/SCR',
  'obd.readiness_monitor_boostPressure': 'Áp suất turbo',
  'obd.readiness_monitor_exhaustGasSensor': 'Cảm biến khí xả',
  'obd.readiness_monitor_pmFilter': 'Lọc muội (DPF)',
  'obd.readiness_monitor_egrVvtSystem': 'Hệ thống EGR/VVT',
  'obd.readiness_monitor_desc_misfire':
    'Theo dõi xem lúc động cơ chạy có xi-lanh nào bỏ máy (không nổ) không.',
  'obd.readiness_monitor_desc_fuelSystem':
    'Kiểm tra động cơ có giữ đúng tỉ lệ nhiên liệu và gió không.',
  'obd.readiness_monitor_desc_components':
    'Kiểm tra các cảm biến, van và dây điện mà ECU dùng để điều khiển động cơ.',
  'obd.readiness_monitor_desc_catalyst': 'Kiểm tra bầu xúc tác còn lọc sạch khí xả không.',
  'obd.readiness_monitor_desc_heatedCatalyst':
    'Kiểm tra bộ sấy giúp bầu xúc tác nóng nhanh sau khi nổ máy.',
  'obd.readiness_monitor_desc_evapSystem':
    'Kiểm tra hơi xăng có bị rò ra từ bình xăng, ống dẫn hay nắp bình không.',
  'obd.readiness_monitor_desc_secondaryAirSystem':
    'Kiểm tra bơm thổi thêm gió vào đường xả để giảm khí thải lúc máy còn nguội.',
  'obd.readiness_monitor_desc_o2Sensor':
    'Kiểm tra cảm biến oxy trên đường xả có đo đúng và phản hồi đủ nhanh không.',
  'obd.readiness_monitor_desc_o2SensorHeater':
    'Kiểm tra bộ sấy giúp cảm biến oxy đo chính xác ngay sau khi nổ máy.',
  'obd.readiness_monitor_desc_egrSystem':
    'Kiểm tra van đưa một phần khí xả quay lại động cơ để giảm khí NOx.',
  'obd.readiness_monitor_desc_nmhcCatalyst':
    'Kiểm tra bầu xúc tác của động cơ diesel có đốt hết phần nhiên liệu sót trong khí xả không.',
  'obd.readiness_monitor_desc_noxScr':
    'Kiểm tra hệ thống khử khí NOx trong khí xả của động cơ diesel.',
  'obd.readiness_monitor_desc_boostPressure': 'Kiểm tra turbo có nén đủ gió vào động cơ không.',
  'obd.readiness_monitor_desc_exhaustGasSensor':
    'Kiểm tra các cảm biến đo khí xả của động cơ diesel.',
  'obd.readiness_monitor_desc_pmFilter':
    'Kiểm tra bộ lọc giữ muội than trong khí xả của động cơ diesel.',
  'obd.readiness_monitor_desc_egrVvtSystem':
    'Kiểm tra van tuần hoàn khí xả (EGR) và hệ thống van biến thiên (VVT).',
  'obd.summary_advice_ok':
    'Lần quét này không thấy vấn đề gì. Thỉnh thoảng quét lại để phát hiện sớm nhé.',
  'obd.summary_advice_dtc_only':
    'Có mã lỗi nhưng chưa rõ mức độ - xem từng mã bên dưới hoặc nhờ gara kiểm tra xe.',
  'obd.summary_advice_lamp_electric':
    'Đèn báo lỗi đang sáng mà xe chưa cho biết vì sao. Chạy nhẹ nhàng và đưa xe đi kiểm tra sớm.',
  'obd.summary_advice_lamp':
    'Đèn báo lỗi động cơ đang sáng mà xe chưa cho biết vì sao. Chạy nhẹ ga và đưa xe đi kiểm tra sớm. Đèn nhấp nháy thì đừng chạy tiếp.',
  'obd.summary_advice_cleared': 'Chưa sửa nguyên nhân thì đừng chạy tiếp',
  'obd.summary_advice_repaired': 'Sửa rồi thì ghi lại việc sửa để tắt nhắc này',
  'obd.summary_advice_permanent':
    'Xe còn giữ mã lỗi thường trực của lần hỏng trước. Mã tự mất sau vài lần chạy không lỗi. Đèn báo lỗi động cơ sáng lại thì đưa xe đi kiểm tra.',
  'obd.summary_advice_untested':
    'Chưa thấy mã lỗi, nhưng xe chưa tự kiểm tra lại từ lúc xoá mã lỗi hoặc tháo ắc quy. Xe chạy bình thường, không đèn nào báo thì đi vài hôm rồi quét lại nhé.',
  'obd.summary_no_warnings': 'Chưa có cảnh báo',
  'obd.summary_advice_reading':
    'Chưa thấy mã lỗi hay cảnh báo nào, nhưng có số đo trực tiếp cần để ý.',
  'obd.summary_counts': '{{dtc}} mã lỗi hiện tại · {{warn}} cảnh báo trong lần quét này',
  'obd.profile_score_title': 'Điểm sức khoẻ theo hồ sơ xe',
  'obd.share_result_btn': 'Chia sẻ kết quả',
  'obd.share_unknown_car': 'xe chưa rõ',
  'obd.share_footer':
    'Xuất từ ứng dụng Tarquel - chỉ để tham khảo, không thay được thợ kiểm tra xe.',
  'dtc.lookup_title': 'Tra mã lỗi',
  'dtc.lookup_hint':
    'Nhập mã lỗi từ máy đọc lỗi hoặc do gara báo để xem ý nghĩa, mức độ và chi phí sửa ước tính.',
  'dtc.input_placeholder': 'P0420',
  'dtc.invalid_format': 'Mã chưa đúng dạng - 1 chữ cái (P/C/B/U) + 4 ký tự, VD: P0420.',
  'dtc.unknown_code': 'Từ điển Tarquel chưa có mã {{code}}. Các mã hiếm đang được bổ sung dần.',
  'dtc.severity_critical': 'Nghiêm trọng',
  'dtc.severity_warn': 'Cần chú ý',
  'dtc.severity_info': 'Nhẹ',
  'dtc.can_drive_yes': 'Vẫn chạy được, khi nào tiện thì sửa',
  'dtc.can_drive_caution': 'Vẫn chạy được nhưng phải cẩn thận, nên sửa sớm',
  'dtc.can_drive_stop': 'Không nên chạy tiếp - kiểm tra ngay',
  'dtc.warning_highVoltage':
    'Điện cao áp có thể rò ra vỏ xe. Đỗ vào chỗ an toàn, tắt xe, không mở nắp máy, không chạm dây màu cam, không rửa xe. Gọi cứu hộ.',
  'dtc.warning_driveBattery':
    'Xe có thể yếu đi rồi dừng hẳn: tránh cao tốc, đi thẳng về xưởng. Không chạm dây màu cam, không tự mở hộp pin hay biến tần.',
  'dtc.warning_stuckThrottle':
    'Xe có thể tự vọt: đạp phanh thật mạnh và giữ nguyên, về N, tấp vào lề rồi mới tắt máy. Gọi cứu hộ.',
  'dtc.warning_shutdown':
    'Máy có thể tắt giữa đường, lúc đó vô lăng và phanh nặng hẳn đi. Đưa xe vào chỗ an toàn, bật đèn khẩn cấp và gọi cứu hộ.',
  'dtc.warning_weakBrakes':
    'Phanh có thể yếu hẳn: giảm tốc sớm, tấp vào lề, tắt xe rồi mở lại. Đèn phanh đỏ còn sáng hay đạp thấy lạ chân thì gọi cứu hộ, đừng chạy thử.',
  'dtc.warning_overheated':
    'Máy quá nóng: tấp vào lề, tắt máy, chờ ít nhất 30 phút. Không mở nắp két nước khi còn nóng, nước sôi phun ra gây bỏng nặng.',
  'dtc.warning_noOil':
    'Máy gần như không có nhớt bôi trơn: tấp vào lề, tắt máy ngay. Chờ 10 phút rồi xem que thăm nhớt, thiếu thì châm thêm. Đèn nhớt đỏ vẫn sáng thì gọi cứu hộ.',
  'dtc.warning_fuelLeak':
    'Nhiên liệu rò có thể gây cháy: tấp vào chỗ thoáng, tắt máy, không hút thuốc, không nổ lại. Gọi cứu hộ.',
  'dtc.warning_hotGearbox':
    'Hộp số quá nóng: dừng chỗ an toàn, về P, để máy nổ không tải 10-15 phút cho nguội rồi đi nhẹ ga về gara.',
  'dtc.warning_tow':
    'Tấp vào chỗ an toàn, tắt máy, đừng nổ lại. Gọi xe chở về gara, đừng để kéo lê bánh.',
  'dtc.warning_misfire': 'Đèn báo lỗi động cơ nhấp nháy thì nhả ga, tấp vào lề và gọi gara.',
  'dtc.warning_oil':
    'Xem que thăm nhớt trước khi đi. Đèn nhớt đỏ sáng khi máy đang nổ thì tắt máy ngay.',
  'dtc.warning_hotOil':
    'Nhả ga, chạy nhẹ cho nhớt nguội bớt. Đèn nhớt đỏ sáng khi máy đang nổ thì tắt máy ngay.',
  'dtc.warning_heat': 'Kim nhiệt gần vạch đỏ hoặc có hơi nước thì tấp vào lề, tắt máy.',
  'dtc.warning_brakes':
    'Máy đang nổ mà bàn đạp phanh cứng hoặc hụt, đèn phanh đỏ vẫn sáng hay xe bị ghì thì đừng chạy, gọi cứu hộ.',
  'dtc.warning_steering': 'Vô lăng có thể nặng đột ngột: cầm lái hai tay, đi chậm.',
  'dtc.warning_fuel':
    'Ngửi thấy mùi xăng hoặc thấy xăng rò thì tắt máy, tránh xa lửa, đừng nổ lại.',
  'dtc.warning_stalling':
    'Xe có thể mất ga hoặc chết máy bất ngờ: tránh cao tốc, đi thẳng về gara.',
  'dtc.warning_turbo': 'Nghe tiếng hú lạ hoặc thấy khói xanh thì tấp vào lề, tắt máy.',
  'dtc.warning_unjudged':
    'Đèn cảnh báo đỏ sáng, đèn báo lỗi động cơ nhấp nháy, hay phanh, vô lăng thấy khác thường thì tấp vào chỗ an toàn và gọi cứu hộ.',
  'dtc.warning_battery': 'Ngửi thấy mùi trứng thối thì tấp vào lề, tắt máy, tránh xa lửa.',
  'dtc.action_title': 'Cần làm gì',
  'dtc.title_unavailable': 'Mã chẩn đoán lỗi',
  'dtc.title_english_note': 'Đây là mô tả tiêu chuẩn bằng tiếng Anh của mã lỗi này.',
  'dtc.instructions_unavailable': 'Hướng dẫn sửa chi tiết cho mã này hiện chỉ có bằng tiếng Việt.',
  'dtc.generic_source_caveat':
    'Mã này chưa có trong từ điển do Tarquel biên soạn - đây là thông tin tham khảo từ cộng đồng (tiếng Anh), chưa được kiểm duyệt. Mức độ và khả năng chạy xe là mức mặc định thận trọng, không phải đánh giá riêng cho mã này.',
  'dtc.common_causes_title': 'Nguyên nhân thường gặp',
  'dtc.common_codes_title': 'Mã lỗi thường gặp',
  'dtc.symptoms_title': 'Triệu chứng',
  'dtc.self_fix_title': 'Tự kiểm tra tại nhà',
  'dtc.self_fix_caveat':
    'Chỉ để tham khảo, không thay được thợ chẩn đoán. Nếu không chắc hoặc xe không đỡ hơn, dừng lại và ra gara.',
  'dtc.cost_estimate': 'Chi phí ước tính',
  'dtc.disclaimer': 'Chi phí tham khảo tại Việt Nam, tuỳ dòng xe và gara.',
  'dtc.related_blog': 'Đọc thêm: Đèn báo lỗi động cơ nghĩa là gì?',
  'dtc.offline_note': 'Kết quả từ dữ liệu có sẵn trong máy (không có mạng).',
  'obd_coverage.title': 'Xe đọc được PID của hãng',
  'obd_coverage.entry_desc':
    'Xem xe bạn có đọc được thông số riêng của hãng không (ODO, pin xe điện...)',
  'obd_coverage.hint':
    'Khi kết nối OBD2, ngoài thông số chuẩn OBD-II, Tarquel còn đọc thêm thông số riêng của hãng theo dữ liệu từ cộng đồng OBDb.',
  'obd_coverage.disclaimer':
    'Tra theo tên xe, không phải danh sách hỗ trợ chính thức của Tarquel. Có dòng xe thuộc thị trường khác, có thể không bán ở Việt Nam.',
  'obd_coverage.search_placeholder': 'Tìm theo tên xe (VD: Honda City)',
  'obd_coverage.stat_total': '{{n}} dòng xe',
  'obd_coverage.stat_odometer': '{{n}} đọc được ODO',
  'obd_coverage.stat_experimental': '{{n}} thử nghiệm',
  'obd_coverage.signal_count': '{{n}} thông số',
  'obd_coverage.odometer_yes': 'Có',
  'obd_coverage.odometer_experimental': 'Thử nghiệm',
  'obd_coverage.odometer_experimental_note': 'Chưa kiểm chứng trên xe thật, có thể đọc sai',
  'obd_coverage.odometer_no': 'Không',
  'obd_coverage.empty': 'Không tìm thấy xe nào phù hợp.',
  'obd_coverage.load_error': 'Không tải được danh sách, kiểm tra mạng rồi thử lại.',
  'obd_coverage.retry': 'Thử lại',
  'obd_coverage.view_specs': 'Xem thông số xe trên Tarquel',
}
