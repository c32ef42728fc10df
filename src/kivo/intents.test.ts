import {matchLocalIntent} from './intents'

test.each([
  ['Xe có lỗi P0301 không?', 'knowledge.explainDTC'],
  ['Hôm nay xe chạy bao nhiêu km?', 'vehicle.getTripToday'],
  ['Hôm qua xe tôi thế nào?', 'vehicle.getRecentIssues'],
  ['Hôm qua xe tôi chạy bao nhiêu km?', undefined],
  ['Hôm qua xe đi mấy chuyến?', undefined],
  ['Tháng này tốn bao nhiêu tiền xăng?', 'expense.summary'],
  ['So sánh tháng trước và tháng này', 'expense.summary'],
  ['Sức khoẻ ắc quy thế nào?', 'vehicle.getHealthScore'],
  ['Điện áp ắc-quy bao nhiêu?', 'vehicle.getBatteryVoltage'],
  ['ĐĂNG KIỂM XE khi nào hết hạn', 'maintenance.getUpcoming'],
  ['xe có sẵn sàng đăng kiểm không', 'vehicle.getReadiness'],
  ['Bao giờ phải đổ xăng?', 'fuel.predictNextRefuel'],
  ['Lưu ý gì khi xe hết xăng?', undefined],
  // Something is to be written.
  ['Ghi đổ xăng 5 lít hết 150 nghìn', undefined],
  ['cập nhật odo 20000', undefined],
  ['ghi lại mã P0301', undefined],
  ['Nhập số odo 15234', undefined],
  ['Kivo ơi, lưu số odo 15234', undefined],
  ['Thêm lần đổ xăng hôm nay', undefined],
  // The phone knows this month and what comes next.
  ['Lần cuối đổ xăng khi nào?', undefined],
  ['Lần đổ xăng gần đây nhất là khi nào?', undefined],
  ['Năm 2024 tốn bao nhiêu tiền xăng?', undefined],
  ['Tháng 3/2024 tốn bao nhiêu tiền xăng?', undefined],
  ['Tuần này tốn bao nhiêu tiền xăng?', undefined],
  ['Tổng cộng tháng này hết bao nhiêu tiền?', undefined],
  ['Hôm nay chạy xe hết bao nhiêu tiền?', undefined],
  ['Tổng cộng tháng 12 hết bao nhiêu tiền?', undefined],
  ['Tháng sau tốn bao nhiêu tiền xăng?', undefined],
  ['3 tháng qua tốn bao nhiêu tiền xăng?', undefined],
  ['Mỗi tháng tốn bao nhiêu tiền xăng?', undefined],
  ['Ngày mai thời tiết thế nào?', undefined],
  ['Hôm qua xe tôi đổ xăng ở đâu?', undefined],
  // Whole words: "còn không" isn't "ổn không".
  ['Bảo hiểm xe còn không?', 'maintenance.getUpcoming'],
  ['Xăng của xe còn không?', undefined],
  ['Tốc độ bao nhiêu kmh?', 'vehicle.getSpeed'],
  ['Tháng trước và tháng này chạy bao nhiêu km?', undefined],
  ['Đã đi được bao nhiêu km tháng này?', undefined],
  ['Vòng tua bao nhiêu thì tốt?', undefined],
  ['Tuyến này dài U 100 km', undefined],
  // These go on about days that only the model remembers.
  ['riêng tiền sửa chữa thôi', undefined],
  ['còn tiền bảo dưỡng?', undefined],
  ['Tiền sửa chữa?', 'maintenance.expenseSummary'],
  ['công tơ mét giờ là 49.350', undefined],
  // Fines and prices are no reminders.
  ['Không có bảo hiểm xe phạt bao nhiêu?', undefined],
  ['Đăng kiểm xe hết bao nhiêu tiền?', undefined],
])('%s', (question, toolName) => {
  expect(matchLocalIntent(question)?.toolName).toBe(toolName)
})

test.each([
  ['p0420 là gì', 'P0420'],
  ['lỗi P 0420', 'P0420'],
  ['mã P301', 'P301'],
  ['Lỗi P0420 tốn xăng không'.normalize('NFD'), 'P0420'],
])('%s names the code %s', (question, code) => {
  expect(matchLocalIntent(question)?.toolInput).toEqual({code})
})

test.each([
  ['xe C200 tháng này hết bao nhiêu tiền xăng', 'expense.summary'],
  ['mã P301 là gì', 'knowledge.explainDTC'],
])('an unknown code gives way to what else is asked: %s', (question, toolName) => {
  expect(matchLocalIntent(question, false)?.toolName).toBe(toolName)
})

test('letters written apart from their accents end no word', () => {
  expect(matchLocalIntent('Xe đi được 120 km một bình'.normalize('NFD'))).toBeNull()
})
