import {getRegionProfile} from '@/region'
import {draftOf, savedFields} from './reminderDraft'

const vietnam = getRegionProfile()

it.each([
  ['Bảo hiểm bắt buộc', 'bao_hiem'],
  ['Gia hạn BHTNDS', 'bao_hiem'],
  ['Đăng kiểm', 'dang_kiem'],
  ['車検', 'dang_kiem'],
  ['Phí đường bộ', 'thue_xe'],
  ['Thay nhớt', 'bao_duong'],
  ['Brake inspection', 'bao_duong'],
])('takes “%s” for %s until a type is chosen', (hang_muc, loai) => {
  expect(savedFields({...draftOf(), item: hang_muc}, vietnam)).toMatchObject({hang_muc, loai})
  const chosen = draftOf({hang_muc, loai: 'khac'})
  expect(savedFields(chosen, vietnam).loai).toBe('khac')
})
