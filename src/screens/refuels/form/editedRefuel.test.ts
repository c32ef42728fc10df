import type {FuelType} from '@/api/fuelTypes'
import type {Refuel} from '@/api/refuels'
import {DEFAULT_REGION, inputToLiters, inputToPricePerLiter} from '@/region'
import {japaneseRegion, usRegion} from '../../../../test/regions'
import {
  draftOfRefuel,
  type EditedRefuel,
  storedType,
  takePriceOfDay,
  typesToOffer,
  updatedFields,
} from './editedRefuel'
import {chooseFuelType, chooseZone, enterAmounts} from './enterAmounts'

const refuel: Refuel = {
  id: 7,
  vehicle_id: 1,
  fuel_type_id: 1,
  fuel_type: 'RON 95',
  tong_tien: 500_000,
  so_lit: 20,
  gia_lit: 24_990,
  odometer: 10_001,
  ngay: '2026-06-01T00:00:00Z',
}
const ron95: FuelType = {id: 1, ten: 'RON 95', gia_hien_tai: 24_000, kich_hoat: true}
const sold: FuelType[] = [{...ron95, id: 2, ten: 'E5', gia_vung2: 24_500}, ron95]

const amounts = ({total, volume, price}: EditedRefuel) => [total.text, volume.text, price.text]

test.each([
  ['the price as stored', refuel, DEFAULT_REGION, ['500000', '20', '24990']],
  [
    'the price of a gallon as it was paid',
    {...refuel, tong_tien: 60, so_lit: 40, gia_lit: 1.49},
    usRegion,
    ['60', '10.567', '5.678'],
  ],
  [
    'the third digit of a typed price',
    {...refuel, tong_tien: 40, so_lit: 43.267, gia_lit: 3.499 / 3.785411784},
    usRegion,
    ['40', '11.43', '3.499'],
  ],
  ['no price', {...refuel, gia_lit: null}, DEFAULT_REGION, ['500000', '20', '']],
])('opens with %s', (_, stored, region, expected) => {
  expect(amounts(draftOfRefuel(stored, region))).toEqual(expected)
})

test('sends back what is stored when nobody touched it', () => {
  const {id, vehicle_id, ...fields} = refuel
  expect(
    updatedFields(draftOfRefuel(refuel, usRegion), refuel, storedType(refuel, sold), usRegion),
  ).toEqual({
    ...fields,
    gia_lit: 25_000,
    ngay: '2026-06-01',
    cay_xang: null,
    ghi_chu: null,
    is_full_tank: true,
    is_odometer_filled_in: true,
  })
})

test.each([
  ['its own', {}, {fuel_type_id: 1, fuel_type: 'RON 95'}],
  ['the one of that name', {fuel_type_id: null, fuel_type: 'E5'}, {fuel_type_id: 2}],
  ['one no longer sold', {fuel_type_id: 9, fuel_type: 'A92'}, {fuel_type_id: 9, fuel_type: 'A92'}],
  [
    'one of that name alone',
    {fuel_type_id: null, fuel_type: 'A92'},
    {fuel_type_id: null, fuel_type: 'A92'},
  ],
  ['none', {fuel_type_id: null, fuel_type: null}, {fuel_type_id: null, fuel_type: null}],
])('stays under %s until another type is picked', (_, stored, expected) => {
  const record = {...refuel, ...stored}
  const draft = draftOfRefuel(record, DEFAULT_REGION)
  const type = storedType(record, typesToOffer(record, sold))
  expect(updatedFields(draft, record, type, DEFAULT_REGION)).toMatchObject(expected)
})

describe('a correction', () => {
  type Step = (draft: EditedRefuel) => Partial<EditedRefuel>
  const arrive =
    (gia: number): Step =>
    draft =>
      takePriceOfDay(draft, {gia, gia_vung2: gia + 500}, DEFAULT_REGION)
  const enter =
    (texts: Parameters<typeof enterAmounts>[1]): Step =>
    draft =>
      enterAmounts(draft, texts, DEFAULT_REGION)
  const pick: Step = draft => ({
    followsPrice: true,
    ...chooseFuelType(draft, ron95, DEFAULT_REGION),
  })
  const toZone2: Step = draft => ({followsPrice: true, ...chooseZone(draft, 2, DEFAULT_REGION)})

  const paid = {tong_tien: 500_000, so_lit: 20.5, gia_lit: 500_000 / 20.5}
  // The price of a litre is whole by chance.
  const paidEvenly = {tong_tien: 500_000, so_lit: 2, gia_lit: 250_000}
  // Each holds two amounts that were typed, or one beside the published price.
  const litresAndPrice = {tong_tien: 492_000, so_lit: 20.5, gia_lit: 24_000}
  const totalAndPrice = {tong_tien: 500_000, so_lit: 20.83, gia_lit: 24_000}
  // Either the sum or the litres were typed.
  const roundSum = {tong_tien: 480_000, so_lit: 20, gia_lit: 24_000}
  const ownPrice = {tong_tien: 469_200, so_lit: 20, gia_lit: 23_460}

  test.each([
    ['total of what was paid', paid, [enter({total: '510000'})], '510000 20.5 24878'],
    ['price of what was paid', paid, [enter({price: '24400'})], '500000 20.5 24400'],
    ['type of what was paid', paid, [pick, arrive(23_000)], '500000 20.5 24390'],
    ['litres of what was paid, still empty', paid, [enter({volume: ''})], '500000  24390'],
    ['litres that lack a 0', paidEvenly, [enter({volume: '20'})], '500000 20 25000'],
    ['litres of a whole price, still empty', paidEvenly, [enter({volume: ''})], '500000  250000'],
    ['price of typed litres', litresAndPrice, [enter({price: '25000'})], '512500 20.5 25000'],
    ['type of typed litres', litresAndPrice, [pick, arrive(23_000)], '471500 20.5 23000'],
    ['zone of typed litres', litresAndPrice, [toZone2], '502250 20.5 24500'],
    ['total of typed litres', litresAndPrice, [enter({total: '470000'})], '470000 20.5 22927'],
    ['total of typed litres, still empty', litresAndPrice, [enter({total: ''})], ' 20.5 24000'],
    ['litres themselves', litresAndPrice, [enter({volume: '21'})], '504000 21 24000'],
    ['litres of a round sum', roundSum, [enter({volume: '21'})], '480000 21 22857'],
    ['round sum', roundSum, [enter({total: '500000'})], '500000 20.83 24000'],
    ['litres at an own price', ownPrice, [enter({volume: '21'})], '469200 21 22343'],
    ['type at an own price', ownPrice, [pick, arrive(23_000)], '469200 20 23460'],
    ['total of litres worked out', totalAndPrice, [enter({total: '600000'})], '600000 25.00 24000'],
    ['litres that were worked out', totalAndPrice, [enter({volume: '20'})], '500000 20 25000'],
    ['type of litres worked out', totalAndPrice, [pick, arrive(23_000)], '500000 21.74 23000'],
    ['day alone', totalAndPrice, [arrive(23_000)], '500000 20.83 24000'],
  ])('of the %s keeps what was typed', (_, amountsPaid, steps, expected) => {
    let draft = draftOfRefuel({...refuel, ...amountsPaid}, DEFAULT_REGION)
    for (const step of [arrive(24_000), ...steps]) draft = {...draft, ...step(draft)}
    expect(amounts(draft).join(' ')).toBe(expected)
  })

  test.each([
    ['dollars', usRegion, 78.81, 22.85, '3.449', '3.549', '78.81 22.21 3.549'],
    ['yen', japaneseRegion, 7573, 45.08, '168', '171', '7573 44.29 171'],
  ])('of the price keeps the %s that were paid, published or not', (...row) => {
    const [, region, tong_tien, filled, before, price, expected] = row
    const gia_lit = inputToPricePerLiter(before, region)
    const stored = {...refuel, tong_tien, so_lit: inputToLiters(filled, region), gia_lit}
    for (const gia of [gia_lit, 1]) {
      const opened = draftOfRefuel(stored, region)
      const draft = {...opened, ...takePriceOfDay(opened, {gia}, region)}
      const corrected = {...draft, ...enterAmounts(draft, {price}, region)}
      expect(amounts(corrected).join(' ')).toBe(expected)
    }
  })
})
