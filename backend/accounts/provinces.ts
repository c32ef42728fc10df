/** The provinces by their official codes, each with the wards of its towns: enough to choose from. */
export const provinces: Readonly<Record<string, readonly [name: string, wards: string]>> = {
  '01': [
    'Hà Nội',
    'Ba Đình, Bạch Mai, Cầu Giấy, Cửa Nam, Đống Đa, Giảng Võ, Hà Đông, Hai Bà Trưng, Hoàn Kiếm, Hồng Hà, Kim Liên, Láng, Long Biên, Nghĩa Đô, Ngọc Hà, Ô Chợ Dừa, Tây Hồ, Thanh Xuân, Vĩnh Tuy, Yên Hòa',
  ],
  '04': ['Cao Bằng', 'Nùng Trí Cao, Tân Giang, Thục Phán'],
  '08': ['Tuyên Quang', 'An Tường, Hà Giang 1, Hà Giang 2, Minh Xuân, Mỹ Lâm, Nông Tiến'],
  '11': ['Điện Biên', 'Điện Biên Phủ, Mường Lay, Mường Thanh'],
  '12': ['Lai Châu', 'Đoàn Kết, Tân Phong'],
  '14': ['Sơn La', 'Chiềng An, Chiềng Cơi, Chiềng Sinh, Mộc Châu, Mộc Sơn, Tô Hiệu'],
  '15': ['Lào Cai', 'Âu Lâu, Cam Đường, Lào Cai, Nam Cường, Nghĩa Lộ, Sa Pa, Văn Phú, Yên Bái'],
  '19': [
    'Thái Nguyên',
    'Bắc Kạn, Đức Xuân, Gia Sàng, Linh Sơn, Phan Đình Phùng, Phổ Yên, Quan Triều, Quyết Thắng, Sông Công',
  ],
  '20': ['Lạng Sơn', 'Đông Kinh, Kỳ Lừa, Lương Văn Tri, Tam Thanh'],
  '22': [
    'Quảng Ninh',
    'Bãi Cháy, Cẩm Phả, Đông Triều, Hà Tu, Hạ Long, Hồng Gai, Móng Cái 1, Uông Bí',
  ],
  '24': ['Bắc Ninh', 'Bắc Giang, Đa Mai, Kinh Bắc, Quế Võ, Từ Sơn, Võ Cường, Vũ Ninh'],
  '25': [
    'Phú Thọ',
    'Hòa Bình, Nông Trang, Phúc Yên, Tân Hòa, Thanh Miếu, Việt Trì, Vĩnh Phúc, Vĩnh Yên',
  ],
  '31': [
    'Hải Phòng',
    'An Biên, Chí Linh, Đồ Sơn, Gia Viên, Hải An, Hải Dương, Hồng Bàng, Kiến An, Lê Chân, Ngô Quyền',
  ],
  '33': ['Hưng Yên', 'Hồng Châu, Mỹ Hào, Phố Hiến, Sơn Nam, Thái Bình, Trần Hưng Đạo, Trần Lãm'],
  '37': ['Ninh Bình', 'Hà Nam, Hoa Lư, Nam Định, Phủ Lý, Tam Điệp, Tây Hoa Lư, Thiên Trường'],
  '38': ['Thanh Hóa', 'Bỉm Sơn, Hạc Thành, Hàm Rồng, Nghi Sơn, Quảng Phú, Sầm Sơn'],
  '40': ['Nghệ An', 'Cửa Lò, Hoàng Mai, Thái Hòa, Thành Vinh, Trường Vinh, Vinh Hưng, Vinh Phú'],
  '42': ['Hà Tĩnh', 'Bắc Hồng Lĩnh, Hà Huy Tập, Nam Hồng Lĩnh, Sông Trí, Thành Sen, Vũng Áng'],
  '44': ['Quảng Trị', 'Ba Đồn, Đông Hà, Đồng Hới, Đồng Sơn, Đồng Thuận, Nam Đông Hà, Quảng Trị'],
  '46': [
    'Huế',
    'An Cựu, Hương An, Hương Thủy, Kim Long, Phú Bài, Phú Xuân, Thuận An, Thuận Hóa, Thủy Xuân, Vỹ Dạ',
  ],
  '48': [
    'Đà Nẵng',
    'An Hải, An Khê, Cẩm Lệ, Hải Châu, Hải Vân, Hòa Cường, Hòa Khánh, Hòa Xuân, Hội An, Liên Chiểu, Ngũ Hành Sơn, Sơn Trà, Tam Kỳ, Thanh Khê',
  ],
  '51': ['Quảng Ngãi', 'Cẩm Thành, Đăk Bla, Đức Phổ, Kon Tum, Nghĩa Lộ, Sa Huỳnh'],
  '52': ['Gia Lai', 'An Khê, An Nhơn, Ayun Pa, Diên Hồng, Hội Phú, Pleiku, Quy Nhơn, Quy Nhơn Nam'],
  '56': [
    'Khánh Hòa',
    'Bắc Nha Trang, Cam Ranh, Đông Hải, Nam Nha Trang, Nha Trang, Ninh Hòa, Phan Rang, Tây Nha Trang',
  ],
  '66': ['Đắk Lắk', 'Buôn Hồ, Buôn Ma Thuột, Ea Kao, Sông Cầu, Tân An, Tân Lập, Tuy Hòa'],
  '68': [
    'Lâm Đồng',
    'Bắc Gia Nghĩa, Cam Ly - Đà Lạt, Lâm Viên - Đà Lạt, Mũi Né, Phan Thiết, Xuân Hương - Đà Lạt',
  ],
  '75': ['Đồng Nai', 'Biên Hòa, Chơn Thành, Đồng Xoài, Long Bình, Long Khánh, Tam Hiệp, Trấn Biên'],
  '79': [
    'Hồ Chí Minh',
    'An Đông, Bàn Cờ, Bến Thành, Bình Thạnh, Cầu Ông Lãnh, Chợ Lớn, Chợ Quán, Gia Định, Khánh Hội, Nhiêu Lộc, Phú Nhuận, Sài Gòn, Tân Định, Tân Hưng, Thủ Dầu Một, Thủ Đức, Vĩnh Hội, Vũng Tàu, Xóm Chiếu, Xuân Hòa',
  ],
  '80': [
    'Tây Ninh',
    'Bình Minh, Gò Dầu, Hòa Thành, Long An, Long Hoa, Tân An, Tân Ninh, Trảng Bàng',
  ],
  '82': ['Đồng Tháp', 'Cao Lãnh, Đạo Thạnh, Gò Công, Hồng Ngự, Mỹ Phong, Mỹ Tho, Sa Đéc, Trung An'],
  '86': ['Vĩnh Long', 'An Hội, Bến Tre, Long Châu, Long Đức, Phú Khương, Phước Hậu, Trà Vinh'],
  '91': ['An Giang', 'Bình Đức, Châu Đốc, Hà Tiên, Long Xuyên, Mỹ Thới, Rạch Giá, Vĩnh Tế'],
  '92': [
    'Cần Thơ',
    'An Bình, Bình Thủy, Cái Khế, Cái Răng, Ninh Kiều, Ô Môn, Sóc Trăng, Tân An, Thốt Nốt, Vị Thanh',
  ],
  '96': ['Cà Mau', 'An Xuyên, Bạc Liêu, Hiệp Thành, Hòa Thành, Lý Văn Lâm, Tân Thành, Vĩnh Trạch'],
}
