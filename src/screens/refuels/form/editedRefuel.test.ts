import type {FuelType} from '@/api/fuelTypes'
import type {Refuel} from '@/api/refuels'
import {typed} from '@/components/form/field'
import {DEFAULT_REGION} from '@/region'
import {usRegion} from '../../../../test/regions'
import {
  chooseFuelType,
  chooseZone,
  draftOfRefuel,
  type EditedRefuel,
  storedType,
  takePriceOfDay,
  typesToOffer,
  updatedFields,
} from './editedRefuel'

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
    ['60', '10.567', '5.68'],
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

describe('the price', () => {
  const opened = draftOfRefuel(refuel, DEFAULT_REGION)
  const pick = (draft: EditedRefuel) => ({
    ...draft,
    ...chooseFuelType(draft, ron95, DEFAULT_REGION),
  })
  const arrive = (draft: EditedRefuel, gia: number) => ({
    ...draft,
    ...takePriceOfDay(draft, {gia, gia_vung2: gia + 500}, DEFAULT_REGION),
  })

  test('stays as it was paid until a type or a zone is picked, which empties the amounts', () => {
    const answered = arrive(opened, 23_000)
    expect(amounts(answered)).toEqual(['500000', '20', '24990'])
    expect(amounts(pick(answered))).toEqual(['', '', '24000'])
    const zone2 = {...answered, ...chooseZone(answered, 2, DEFAULT_REGION)}
    expect(amounts(zone2)).toEqual(['', '', '23500'])
    expect(amounts(arrive(pick(opened), 23_000))).toEqual(['', '', '23000'])
  })

  test('that was typed stays, with the amounts', () => {
    const draft = pick({...opened, price: typed(opened.price, '25000')})
    expect(amounts(arrive(draft, 23_000))).toEqual(['500000', '20', '25000'])
  })

  test('that arrives late leaves what was typed meanwhile', () => {
    const draft = pick(opened)
    const typing = {...draft, total: typed(draft.total, '6')}
    expect(amounts(arrive(typing, 23_000))).toEqual(['6', '', '23000'])
  })
})
