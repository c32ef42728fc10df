/** Code, names in English, Vietnamese and their own language, currency, time zone. */
export const countries: [string, string, string, string, string, string][] = [
  ['VN', 'Vietnam', 'Việt Nam', 'Việt Nam', 'VND', 'Asia/Ho_Chi_Minh'],
  ['US', 'United States', 'Hoa Kỳ', 'United States', 'USD', 'America/New_York'],
  ['JP', 'Japan', 'Nhật Bản', '日本', 'JPY', 'Asia/Tokyo'],
  ['MY', 'Malaysia', 'Malaysia', 'Malaysia', 'MYR', 'Asia/Kuala_Lumpur'],
  ['TH', 'Thailand', 'Thái Lan', 'ประเทศไทย', 'THB', 'Asia/Bangkok'],
  ['SG', 'Singapore', 'Singapore', 'Singapore', 'SGD', 'Asia/Singapore'],
  ['ID', 'Indonesia', 'Indonesia', 'Indonesia', 'IDR', 'Asia/Jakarta'],
  ['PH', 'Philippines', 'Philippines', 'Pilipinas', 'PHP', 'Asia/Manila'],
  ['KH', 'Cambodia', 'Campuchia', 'កម្ពុជា', 'KHR', 'Asia/Phnom_Penh'],
  ['LA', 'Laos', 'Lào', 'ລາວ', 'LAK', 'Asia/Vientiane'],
  ['KR', 'South Korea', 'Hàn Quốc', '대한민국', 'KRW', 'Asia/Seoul'],
  ['TW', 'Taiwan', 'Đài Loan', '臺灣', 'TWD', 'Asia/Taipei'],
  ['IN', 'India', 'Ấn Độ', 'भारत', 'INR', 'Asia/Kolkata'],
  ['AU', 'Australia', 'Úc', 'Australia', 'AUD', 'Australia/Sydney'],
  ['DE', 'Germany', 'Đức', 'Deutschland', 'EUR', 'Europe/Berlin'],
  ['GB', 'United Kingdom', 'Vương quốc Anh', 'United Kingdom', 'GBP', 'Europe/London'],
]
