/**
 * Every table of the file. Days are "YYYY-MM-DD", moments ISO 8601 in UTC, flags 0 or 1. No id is given
 * twice: phones still hold records of what has been deleted.
 */
export const tables = `
create table accounts (
  id integer primary key autoincrement,
  email text unique collate nocase, -- null: can't sign in
  name text not null,
  avatar text,
  phone text,
  dia_chi text, -- house and street
  tinh text, -- province
  phuong_xa text, -- ward
  quoc_gia text, -- country, by its English name
  locale text not null default 'vi',
  can_export_obd_log integer not null default 0,
  google text unique collate nocase, -- the address that signs in there; null: not linked
  apple text unique collate nocase,
  distance_unit text, -- null: as the market has it
  volume_unit text,
  consumption_unit text,
  notify_reminders integer not null default 1,
  reminder_level text not null default 'all',
  notify_reports integer not null default 1,
  notify_driving_safety integer not null default 1,
  notify_speed_limit_warning integer not null default 1,
  notify_speed_camera_warning integer not null default 1,
  created_at text not null
);

create table sessions (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  token_hash text not null unique,
  device_id text not null,
  device_name text not null,
  platform text not null,
  push_token text,
  last_seen_at text not null,
  unique (account_id, device_id)
);

-- The records that phones have added under a key of their own, with the answers that may have been lost.
create table additions (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  key text not null,
  record_id integer not null,
  answer text not null,
  added_at text not null,
  unique (account_id, key)
);

create table vehicles (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  ten text not null, -- name
  bien_so text, -- number plate
  make text,
  model text,
  nam integer, -- year in which it was made
  fuel_type text not null default 'Xăng',
  vehicle_spec_id integer,
  is_default integer not null default 0,
  tank_capacity_l real,
  consumption_official real,
  picture text references pictures (name),
  country_code text not null,
  dang_nghi integer not null default 0, -- laid up for a while
  is_sold integer not null default 0,
  mau text, -- colour
  mau_noi_that text, -- colour of its inside
  vin text,
  engine_no text,
  dealer text,
  ngay_mua text, -- day on which it was bought
  gia_mua real, -- what it was bought for
  notes text,
  created_at text not null
);
create index vehicles_of_account on vehicles (account_id);
create index vehicles_by_vin on vehicles (vin);

-- The notebook of such a vehicle is open to whoever knows the token.
create table notebook_links (
  vehicle_id integer primary key references vehicles on delete cascade,
  token text not null unique
);

create table transfer_requests (
  id integer primary key autoincrement,
  requester_vehicle_id integer not null references vehicles on delete cascade,
  holder_vehicle_id integer not null references vehicles on delete cascade,
  vin text not null,
  answer text, -- approved or denied
  answered_at text,
  requested_at text not null
);

create table pictures (
  name text primary key, -- random, since it is served without a token
  type text not null,
  bytes blob not null
);

-- A fact, worded when it is read.
create table notices (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  key text not null, -- the same fact has the same key
  fact text not null, -- JSON
  created_at text not null,
  read_at text,
  unique (account_id, key)
);

create table feedback (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  loai text not null, -- kind
  noi_dung text not null, -- what the user wrote
  rating integer,
  sent_at text not null,
  unique (account_id, loai, noi_dung)
);

create table saved_places (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  type text not null, -- home, work or other
  name text, -- of the others only
  addr text,
  lat real not null,
  lng real not null
);
create index saved_places_of_account on saved_places (account_id);

create table rescue_contacts (
  id integer primary key autoincrement,
  account_id integer not null references accounts on delete cascade,
  ten text not null, -- name
  so_dien_thoai text not null -- phone number
);
create index rescue_contacts_of_account on rescue_contacts (account_id);

create table locks (
  kind text not null, -- gps or obd
  vehicle_id integer not null references vehicles on delete cascade,
  device_id text not null,
  device_name text,
  held_since text not null,
  renewed_at text not null,
  primary key (kind, vehicle_id)
);

create table refuels (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  fuel_type_id integer,
  fuel_type text,
  tong_tien real, -- total paid
  so_lit real, -- litres
  gia_lit real, -- price of a litre
  ngay text not null, -- day
  cay_xang text, -- filling station
  ghi_chu text, -- note
  is_full_tank integer not null default 1,
  entered_at text not null
);
create index refuels_of_vehicle on refuels (vehicle_id, ngay);

create table services (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  loai text not null, -- type
  hang_muc text not null, -- what was done or paid for
  ngay text not null, -- day
  chi_phi real, -- cost
  noi_lam text, -- where it was done
  ghi_chu text, -- note
  receipt text references pictures (name),
  entered_at text not null
);
create index services_of_vehicle on services (vehicle_id, ngay);

-- The one odometer log: that of a refuel, a service or a reminder that was done stands here, not there.
create table readings (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  odometer real not null,
  ngay text not null, -- day
  ghi_chu text, -- note
  source text not null, -- first, typed, done (with a reminder), refuel, service, GPS or OBD2
  refuel_id integer unique references refuels on delete cascade,
  service_id integer unique references services on delete cascade,
  reminder_id integer unique references reminders on delete set null, -- given when that was last done
  entered_at text not null,
  is_filled_in integer not null default 0, -- by its form, from this log, which it follows
  is_guess integer not null default 0 -- filled in on a way of which too little was recorded
);
create index readings_of_vehicle on readings (vehicle_id, ngay, odometer);

-- Only what people said: the services of its item move a reminder on when it is read.
create table reminders (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  hang_muc text not null, -- what is to be done, as people read it
  loai text not null, -- type
  che_do text not null, -- mode: chu_ky (by intervals), ngay_co_dinh (each year) or mot_lan (once)
  interval_km real,
  interval_thang real, -- months
  last_done_odo real,
  last_done_date text,
  is_odo_guessed integer not null default 0, -- last_done_odo is worked out from the log instead
  done_date text, -- when "done" was last said to be; goes before the last time that was typed
  due_date text,
  due_month_day integer, -- the 29th of a yearly 29 February, also while due_date is the 28th; null: its own
  typed_at text not null, -- when somebody last gave its last time or its due date
  known_service integer not null default 0, -- the last service that was logged by then
  ghi_chu text, -- note
  notify_email integer not null default 1,
  is_active integer not null default 1,
  cho_xac_nhan integer not null default 0, -- waits to be confirmed, since it was estimated
  created_at text not null
);
create index reminders_of_vehicle on reminders (vehicle_id);

-- The last total of each day on which somebody looked.
create table health_totals (
  vehicle_id integer not null references vehicles on delete cascade,
  date text not null,
  total integer not null,
  primary key (vehicle_id, date)
);

create table gps_trips (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  started_at text not null,
  ended_at text not null,
  distance_km real not null,
  avg_speed_kmh real,
  max_speed_kmh real,
  idle_time_seconds integer,
  driving_time_seconds integer,
  ghi_chu text, -- note
  ends text not null, -- JSON: the first and the last place of its route, if it has any
  unique (vehicle_id, started_at)
);
create index gps_trips_by_end on gps_trips (vehicle_id, ended_at);
-- Long, and seldom asked for: whoever reads many trips passes them by.
create table trip_routes (
  trip_id integer primary key references gps_trips on delete cascade,
  points text not null -- JSON
);
-- Their phone may never have had an answer, and sends them again.
create table deleted_trips (
  vehicle_id integer not null references vehicles on delete cascade,
  started_at text not null,
  primary key (vehicle_id, started_at)
);

create table obd_sessions (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  idempotency_key text not null,
  device_name text,
  connected_at text not null,
  duration_seconds integer not null,
  summary text, -- JSON
  purpose text not null,
  unique (vehicle_id, idempotency_key)
);
-- A session that a crash interrupted is sent again under another key.
create unique index obd_sessions_of_vehicle on obd_sessions (vehicle_id, connected_at);

create table obd_trips (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  started_at text not null,
  record text not null, -- JSON
  unique (vehicle_id, started_at)
);

create table trouble_codes (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  code text not null,
  detected_at text not null,
  -- When the open code was last read from the car, if more than once.
  seen_at text,
  resolved_at text
);
create unique index open_trouble_codes on trouble_codes (vehicle_id, code) where resolved_at is null;

-- Which control units answered on some car of a model: nobody's in particular.
create table ecu_headers (
  car text not null,
  module text not null,
  header text not null,
  responded integer not null,
  primary key (car, module, header)
);

-- Reported by drivers: nobody's in particular, like the roads they stand at.
create table speed_cameras (
  id integer primary key autoincrement,
  lat real not null,
  lng real not null
);

create table speed_limit_reports (
  id integer primary key autoincrement,
  tile_key text not null,
  lat real not null,
  lng real not null,
  shown_maxspeed_kmh real not null,
  suggested_maxspeed_kmh real,
  reported_at text not null
);

create table station_suggestions (
  id integer primary key autoincrement,
  lat real not null,
  lng real not null,
  name text,
  photo text not null references pictures (name),
  suggested_at text not null
);

create table connection_issues (
  id integer primary key autoincrement,
  vehicle_id integer not null references vehicles on delete cascade,
  record text not null, -- JSON
  unique (vehicle_id, record)
);
`
