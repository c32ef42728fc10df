/** What the columns of each table are called, which its rows tell no longer where there are none. */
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
