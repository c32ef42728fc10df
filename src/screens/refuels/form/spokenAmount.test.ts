import {parseNumberFromSpeech} from '@/components/voice/spokenNumbers'
import {spokenAmounts} from './spokenAmount'

test.each([
  ['hai mươi lít', {liters: '20'}],
  ['Năm trăm NGHÌN', {total: '500000'}],
  ['trả mười hai', {total: '12'}],
  ['bốn mươi lăm', {liters: '45'}],
  ['hai trăm', {liters: '200'}],
  ['hai trăm năm mươi', {total: '250'}],
  ['12,5', {liters: '12.5'}],
  ['12lít', {liters: '12'}],
  ['ba trăm split', {total: '300'}],
  ['20 lít hết 500 nghìn', {liters: '20', total: '500000'}],
  ['đổ năm trăm nghìn hai mươi lít', {liters: '20', total: '500000'}],
  ['500.000 đồng được 22,5 lít', {liters: '22.5', total: '500000'}],
  ['hai lít rưỡi 57.000', {liters: '2.5', total: '57000'}],
  ['hai mươi lít hết năm trăm', {liters: '20'}],
  ['lít hai mươi', {liters: '20'}],
])('"%s" fills %o', (transcript, fields) => {
  expect(spokenAmounts(parseNumberFromSpeech(transcript), transcript)).toEqual(fields)
})
