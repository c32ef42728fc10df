import {fuelName} from '../fuel/types'
import type {Language} from '../http/language'

/** The columns of each table, which its rows tell no longer where there are none. */
export const COLUMNS = {
  vehicles:
    'id ten bien_so make model nam fuel_type is_default tank_capacity_l consumption_official country_code dang_nghi is_sold mau mau_noi_that vin engine_no dealer ngay_mua gia_mua notes created_at odo_ban_dau odo_hien_tai is_ev is_hybrid is_motorbike anh_url',
  refuels:
    'id vehicle_id fuel_type_id fuel_type tong_tien so_lit gia_lit ngay cay_xang ghi_chu is_full_tank odometer l100km l100km_estimated km_since_last est_odo',
  services:
    'id vehicle_id loai hang_muc ngay chi_phi noi_lam ghi_chu odometer hang_muc_label est_odo dinh_kem_url',
  odometer: 'id vehicle_id odometer ngay ghi_chu km_since_last warning',
  reminders:
    'id vehicle_id hang_muc loai che_do interval_km interval_thang last_done_odo last_done_date due_date due_month_day ghi_chu notify_email is_active cho_xac_nhan hang_muc_label category',
  trips:
    'id vehicle_id started_at ended_at distance_km avg_speed_kmh max_speed_kmh idle_time_seconds driving_time_seconds ghi_chu',
}

/** A word of ours in each language, by the word itself. */
const table = (text: string) =>
  new Map(
    text
      .trim()
      .split('\n')
      .map(line => {
        const [key = '', vi = '', en = '', ja = ''] = line.split('|').map(word => word.trim())
        return [key, {vi, en, ja}]
      }),
  )

const HEADINGS = table(`
  vehicle_id           | Mã xe                 | Vehicle ID             | 車両ID
  ten                  | Tên xe                | Name                   | 名前
  bien_so              | Biển số               | License plate          | ナンバー
  make                 | Hãng                  | Make                   | メーカー
  model                | Dòng xe               | Model                  | 車種
  nam                  | Đời xe                | Year                   | 年式
  fuel_type            | Nhiên liệu            | Fuel                   | 燃料
  is_default           | Xe mặc định           | Default vehicle        | 既定の車両
  tank_capacity_l      | Bình xăng (lít)       | Tank (L)               | タンク容量 (L)
  consumption_official | Mức hao của hãng (L/100km) | Official consumption (L/100km) | カタログ燃費 (L/100km)
  country_code         | Nước                  | Country                | 国
  dang_nghi            | Đang nghỉ chạy        | At rest                | 休止中
  is_sold              | Đã bán                | Sold                   | 売却済み
  mau                  | Màu xe                | Color                  | 色
  mau_noi_that         | Màu nội thất          | Interior color         | 内装色
  vin                  | Số khung              | VIN                    | 車台番号
  engine_no            | Số máy                | Engine number          | エンジン番号
  dealer               | Nơi mua               | Dealer                 | 販売店
  ngay_mua             | Ngày mua              | Bought on              | 購入日
  gia_mua              | Giá mua               | Purchase price         | 購入価格
  notes                | Ghi chú               | Note                   | メモ
  created_at           | Ngày thêm             | Added at               | 登録日時
  odo_ban_dau          | ODO ban đầu (km)      | First odometer (km)    | 登録時の走行距離 (km)
  odo_hien_tai         | ODO hiện tại (km)     | Current odometer (km)  | 現在の走行距離 (km)
  is_ev                | Xe điện               | Electric               | 電気自動車
  is_hybrid            | Xe hybrid             | Hybrid                 | ハイブリッド
  is_motorbike         | Xe máy                | Motorbike              | バイク
  anh_url              | Ảnh                   | Picture                | 写真
  fuel_type_id         | Mã nhiên liệu         | Fuel ID                | 燃料ID
  tong_tien            | Tổng tiền             | Total                  | 合計金額
  so_lit               | Số lít                | Liters                 | 給油量 (L)
  gia_lit              | Giá một lít           | Price per liter        | 1 Lの単価
  ngay                 | Ngày                  | Date                   | 日付
  cay_xang             | Cây xăng              | Station                | スタンド
  ghi_chu              | Ghi chú               | Note                   | メモ
  is_full_tank         | Đầy bình              | Full tank              | 満タン
  odometer             | ODO (km)              | Odometer (km)          | 走行距離 (km)
  l100km               | L/100km               | L/100km                | L/100km
  l100km_estimated     | L/100km là ước tính   | L/100km is estimated   | L/100kmは推定値
  km_since_last        | Km từ lần trước       | km since the last one  | 前回からのkm
  est_odo              | ODO ước tính (km)     | Estimated odometer (km) | 推定走行距離 (km)
  loai                 | Loại                  | Type                   | 種類
  hang_muc             | Hạng mục              | Item                   | 項目
  chi_phi              | Chi phí               | Cost                   | 費用
  noi_lam              | Nơi làm               | Place                  | 場所
  hang_muc_label       | Tên hạng mục          | Item in your language  | 項目名
  dinh_kem_url         | Ảnh hoá đơn           | Receipt                | 領収書
  warning              | Cần xem lại           | To check               | 要確認
  che_do               | Cách lặp lại          | Repeats                | 繰り返し
  interval_km          | Mỗi (km)              | Every (km)             | 間隔 (km)
  interval_thang       | Mỗi (tháng)           | Every (months)         | 間隔 (か月)
  last_done_odo        | Lần trước ở ODO (km)  | Last done at (km)      | 前回の走行距離 (km)
  last_done_date       | Ngày làm lần trước    | Last done on           | 前回の日付
  due_date             | Ngày đến hạn          | Due on                 | 期限
  due_month_day        | Ngày trong tháng      | Day of the month       | 毎月の日
  notify_email         | Báo qua email         | Email notice           | メール通知
  is_active            | Đang bật              | Active                 | 有効
  cho_xac_nhan         | Chờ xác nhận          | To be confirmed        | 確認待ち
  category             | Nhóm                  | Group                  | 分類
  started_at           | Bắt đầu               | Start                  | 開始
  ended_at             | Kết thúc              | End                    | 終了
  distance_km          | Quãng đường (km)      | Distance (km)          | 距離 (km)
  avg_speed_kmh        | Tốc độ trung bình (km/h) | Average speed (km/h) | 平均速度 (km/h)
  max_speed_kmh        | Tốc độ cao nhất (km/h) | Top speed (km/h)      | 最高速度 (km/h)
  idle_time_seconds    | Thời gian dừng (giây) | Standing time (s)      | 停車時間 (秒)
  driving_time_seconds | Thời gian chạy (giây) | Driving time (s)       | 走行時間 (秒)
`)

/** Of columns that hold one of our own words, as screens say them, or what we wrote in place of a note. */
const VALUES = table(`
  ghi_chu GPS - tự động  | GPS - tự động  | GPS - automatic     | GPS - 自動
  ghi_chu OBD2 - tự động | OBD2 - tự động | OBD2 - automatic    | OBD2 - 自動
  loai bao_duong       | Bảo dưỡng       | Maintenance         | メンテナンス
  loai sua_chua        | Sửa chữa        | Repair              | 修理
  loai lop             | Lốp             | Tires               | タイヤ
  loai bao_hiem        | Bảo hiểm        | Insurance           | 保険
  loai thue_xe         | Thuế xe         | Vehicle tax         | 自動車税
  loai dang_kiem       | Đăng kiểm       | Inspection          | 車検
  loai giay_to         | Giấy tờ         | Documents           | 書類
  loai phi_van_hanh    | Phí vận hành    | Operating cost      | 諸経費
  loai rua_xe          | Rửa xe          | Car wash            | 洗車
  loai khac            | Khác            | Other               | その他
  che_do chu_ky        | Định kỳ         | Recurring           | 定期
  che_do ngay_co_dinh  | Ngày cố định    | Fixed date          | 日付指定
  che_do mot_lan       | Một lần         | One-time            | 1回だけ
  category oil         | Nhớt            | Oil and fluids      | オイル・液類
  category tire        | Lốp             | Tires               | タイヤ
  category filter      | Lọc gió         | Air filter          | エアフィルター
  category other       | Khác            | Other               | その他
`)

export const headingOf = (column: string, language: Language): string =>
  HEADINGS.get(column)?.[language] ?? column

export const cellOf = (column: string, value: unknown, language: Language): unknown =>
  column === 'fuel_type' && typeof value === 'string'
    ? fuelName(value, language)
    : (VALUES.get(`${column} ${value}`)?.[language] ?? value)
