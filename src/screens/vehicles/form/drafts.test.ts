import type {Vehicle} from '@/api/vehicles'
import {typed} from '@/components/form/field'
import {EMPTY_CAVET_FIELDS} from '@/recognition/registration'
import {DEFAULT_REGION} from '@/region'
import {japaneseRegion, malaysianRegion, usMarket, usRegion} from '../../../../test/regions'
import {type AddDraft, applyCavetFields, newFields, newVehicle} from './addDraft'
import {draftOfVehicle, type EditDraft, savedCountry, updatedFields} from './editDraft'
import {chooseFuel, fuelTypesFor, isYearAccepted} from './vehicleDraft'

beforeAll(() => jest.useFakeTimers({now: new Date(2026, 5, 15)}))
afterAll(() => jest.useRealTimers())

test.each([
  ['', true],
  ['  ', true],
  ['1979', false],
  ['1980', true],
  ['2026', true],
  ['2027', false],
  ['2020 model', true],
  ['2019.5', false],
  ['soon', false],
])('the year %j is accepted: %s', (text, accepted) => {
  expect(isYearAccepted(text)).toBe(accepted)
})

describe('a new vehicle', () => {
  const given = {region: DEFAULT_REGION, country: 'VN', countryShown: false}
  const save = (draft: Partial<AddDraft>, more: Partial<typeof given> = {}) =>
    newFields({...newVehicle, ...draft}, {...given, ...more})

  test('is sent without what nobody filled in or what is no number', () => {
    const tank = typed(newVehicle.tank, 'big')
    expect(save({name: ' Vios ', plate: ' ', tank})).toEqual({
      ten: 'Vios',
      fuel_type: 'Xăng',
      is_default: false,
      vehicle_type: 'oto',
    })
  })

  test('is sent in kilometres, litres and L/100 km, with its country and version', () => {
    const draft = {
      year: '2020',
      odometer: typed(newVehicle.odometer, '6214'),
      tank: typed(newVehicle.tank, '11'),
      economy: typed(newVehicle.economy, '30'),
      specId: 7,
      extra: {...newVehicle.extra, gia_mua: '0', mau: ' Đỏ ', vin: ' rl4x '},
    }
    const american = {region: usRegion, country: 'US', countryShown: true}
    expect(save(draft, american)).toEqual({
      ten: '',
      fuel_type: 'Xăng',
      is_default: false,
      country_code: 'US',
      vehicle_type: 'oto',
      nam: 2020,
      odo_ban_dau: 10_000,
      tank_capacity_l: 41.64,
      consumption_official: 7.84,
      vehicle_spec_id: 7,
      mau: 'Đỏ',
      vin: 'rl4x',
      gia_mua: 0,
    })
  })

  test.each(['15', '57', '57.1', '69.9'])('shows %s km per litre again as typed', text => {
    const economy = typed(newVehicle.economy, text)
    const {consumption_official} = save({economy}, {...given, region: japaneseRegion})
    const stored: Vehicle = {id: 7, ten: 'Cub', consumption_official}
    expect(draftOfVehicle(stored, japaneseRegion).economy.text).toBe(text)
  })

  test('takes over what a registration paper says, and a name only when it has none', () => {
    const read = {
      ...EMPTY_CAVET_FIELDS,
      bien_so: '30a 123 45',
      make: 'TOYOTA',
      model: 'VIOS',
      vin: 'X',
    }
    const draft = {...newVehicle, extra: {...newVehicle.extra, mau: 'Đỏ', vin: 'old'}}
    expect(applyCavetFields(draft, read)).toEqual({
      plate: '30A-123.45',
      make: 'TOYOTA',
      model: 'VIOS',
      manual: true,
      name: 'TOYOTA VIOS',
      extra: {...newVehicle.extra, mau: 'Đỏ', vin: 'X'},
      extraOpen: true,
      paper: {...read, bien_so: '30A-123.45'},
    })
    expect(applyCavetFields({...draft, name: 'Mine'}, read)).not.toHaveProperty('name')
    const plateAlone = {...EMPTY_CAVET_FIELDS, bien_so: '30A-123.45'}
    expect(applyCavetFields(draft, plateAlone)).toEqual({plate: '30A-123.45', paper: plateAlone})
  })

  test('keeps nothing of another vehicle whose paper was scanned before', () => {
    const scan = (draft: AddDraft, read: object): AddDraft => ({
      ...draft,
      ...applyCavetFields(draft, {...EMPTY_CAVET_FIELDS, ...read}),
    })
    const vios = {bien_so: '30A-123.45', make: 'TOYOTA', model: 'VIOS', vin: 'V1', mau: 'Đỏ'}
    const first = scan({...newVehicle, year: '2020'}, vios)
    // The same paper, held closer.
    expect(scan(first, {bien_so: '30A-123.45', engine_no: 'E1'})).toMatchObject({
      name: 'TOYOTA VIOS',
      extra: {vin: 'V1', mau: 'Đỏ', engine_no: 'E1'},
    })
    expect(scan(first, {bien_so: '51G-678.90', make: 'HONDA', model: 'CITY'})).toMatchObject({
      name: 'HONDA CITY',
      plate: '51G-678.90',
      year: '2020',
      extra: {vin: '', mau: ''},
    })
    expect(scan({...first, name: 'Mine'}, {bien_so: '51G-678.90'}).name).toBe('Mine')
    const electric = scan(newVehicle, {bien_so: '50H-123.45', make: 'VINFAST', model: 'VF 5'})
    expect(electric.fuelType).toBe('Điện')
    expect(scan(electric, vios).fuelType).toBe('Xăng')
  })
})

describe('an edited vehicle', () => {
  const vehicle: Vehicle = {
    id: 7,
    ten: 'Civic',
    bien_so: 'ABC 123',
    make: 'Honda',
    nam: 2019,
    fuel_type: 'Xăng',
    is_default: true,
    odo_hien_tai: 10_001,
    tank_capacity_l: 40,
    consumption_official: 6.54,
    gia_mua: 56_789.678,
    ngay_mua: '2021-03-04T00:00:00Z',
    anh_url: 'https://example.com/7.jpg',
    market: usMarket,
  }
  const given = {
    vehicle,
    vehicleRegion: usRegion,
    region: usRegion,
    country: 'US',
    countryShown: true,
  }
  const save = (draft: Partial<EditDraft>, more: Partial<typeof given> = {}) =>
    updatedFields({...draftOfVehicle(vehicle, usRegion), ...draft}, {...given, ...more})

  test('that nobody touched keeps every figure, though its texts are rounded', () => {
    const draft = draftOfVehicle(vehicle, usRegion)
    expect([draft.tank.text, draft.extra.gia_mua]).toEqual(['10.6', '56789.68'])
    expect(save({})).toEqual({
      ten: 'Civic',
      fuel_type: 'Xăng',
      is_default: true,
      bien_so: 'ABC 123',
      make: 'Honda',
      model: null,
      nam: 2019,
      tank_capacity_l: 40,
      consumption_official: 6.54,
      mau: null,
      mau_noi_that: null,
      vin: null,
      engine_no: null,
      dealer: null,
      ngay_mua: '2021-03-04',
      gia_mua: 56_789.678,
      notes: null,
    })
  })

  test('saves what was typed, and clears what was emptied', () => {
    const {tank, extra} = draftOfVehicle(vehicle, usRegion)
    const draft = {
      tank: typed(tank, '11'),
      year: '',
      extra: {...extra, gia_mua: '60000'},
      ...chooseFuel('Hybrid'),
    }
    expect(save(draft)).toMatchObject({
      tank_capacity_l: 41.64,
      nam: null,
      gia_mua: 60_000,
      fuel_type: 'Hybrid',
    })
    expect(save(chooseFuel('Điện'))).toMatchObject({
      tank_capacity_l: null,
      consumption_official: null,
    })
    expect(save({extra: {...extra, gia_mua: ''}}).gia_mua).toBeNull()
    const slip = {...chooseFuel('Điện'), ...chooseFuel('Xăng')}
    expect(save(slip)).toMatchObject({tank_capacity_l: 40, consumption_official: 6.54})
  })

  test('sends its country only when another one was chosen', () => {
    expect(savedCountry({id: 1, ten: ''})).toBe('VN')
    expect(save({}, {country: 'US'})).not.toHaveProperty('country_code')
    expect(save({}, {country: 'MY', region: malaysianRegion}).country_code).toBe('MY')
    expect(save({}, {country: 'MY', countryShown: false})).not.toHaveProperty('country_code')
  })

  test('loses its photo only when no other one takes its place', () => {
    const photo = {uri: 'file:///a.jpg', type: 'image/jpeg', name: 'vehicle.jpg'}
    expect(save({photoRemoved: true}).anh_xoa).toBe(true)
    expect(save({photoRemoved: true, photo})).not.toHaveProperty('anh_xoa')
    expect(save({photo})).not.toHaveProperty('anh_xoa')
  })
})

it('offers the owner of a scooter neither diesel nor a hybrid', () => {
  const offered = (ofMotorbike?: string) => fuelTypesFor(ofMotorbike).map(({value}) => value)
  expect(offered('Xăng')).toEqual(['Xăng', 'Khác'])
  expect(offered('Điện')).toEqual(['Xăng', 'Điện', 'Khác'])
  expect(offered()).toHaveLength(5)
})
