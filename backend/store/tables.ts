/** Every table of the file. Days are "YYYY-MM-DD", moments ISO 8601 in UTC, flags 0 or 1. */
export const tables = `
create table accounts (
  id integer primary key,
  email text unique collate nocase, -- null: can't sign in
  name text not null,
  avatar text,
  phone text,
  dia_chi text,
  tinh text,
  phuong_xa text,
  quoc_gia text, -- English name
  locale text not null default 'vi',
  can_export_obd_log integer not null default 0,
  has_google integer not null default 0,
  has_apple integer not null default 0,
  distance_unit text, -- null: as the market has it
  volume_unit text,
  consumption_unit text,
  created_at text not null
);

create table sessions (
  id integer primary key,
  account_id integer not null references accounts on delete cascade,
  token_hash text not null unique,
  device_id text not null,
  device_name text not null,
  platform text not null,
  push_token text,
  last_seen_at text not null,
  unique (account_id, device_id)
);

create table vehicles (
  id integer primary key,
  account_id integer not null references accounts on delete cascade,
  ten text not null,
  bien_so text,
  make text,
  model text,
  nam integer,
  fuel_type text not null default 'Xăng',
  vehicle_spec_id integer,
  vehicle_type text not null default 'oto',
  is_default integer not null default 0,
  odo_ban_dau real,
  tank_capacity_l real,
  consumption_official real,
  picture text references pictures (name),
  country_code text, -- null: the account's
  dang_nghi integer not null default 0,
  is_sold integer not null default 0,
  mau text,
  mau_noi_that text,
  vin text,
  engine_no text,
  dealer text,
  ngay_mua text,
  gia_mua real,
  notes text,
  created_at text not null
);
create index vehicles_of_account on vehicles (account_id);
create index vehicles_by_vin on vehicles (vin);

create table pictures (
  name text primary key, -- random, since it is served without a token
  type text not null,
  bytes blob not null
);

create table locks (
  kind text not null, -- gps or obd
  vehicle_id integer not null references vehicles on delete cascade,
  device_id text not null,
  device_name text,
  held_since text not null,
  renewed_at text not null,
  primary key (kind, vehicle_id)
);
`
