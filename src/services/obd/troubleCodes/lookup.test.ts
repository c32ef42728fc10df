import {viDictionary} from '@/i18n/vi'
import {DEFAULT_REGION, setRegionProfile} from '@/region'
import {
  type DtcLookup,
  diagnosticRuleText,
  dtcCostEstimatesAvailable,
  getDtcDisplayTitle,
  loadDtcLookup,
  withDefaultDtcPrefix,
} from '.'

let lookup: DtcLookup
beforeAll(async () => {
  lookup = await loadDtcLookup()
})
afterEach(() => setRegionProfile(DEFAULT_REGION))

it('finds a code however it is typed', () => {
  expect(lookup.lookupDtcOffline(' p0420 ')).toMatchObject({
    code: 'P0420',
    known: true,
    group: 'powertrain',
    severity: 'warn',
    title_vi: 'Bộ xúc tác khí thải làm việc kém',
    self_fix_steps: expect.arrayContaining([expect.any(String)]),
  })
  expect(lookup.lookupDtcOffline('')).toEqual({code: '', known: false})
  expect(['0420', ' u0100', '03001'].map(withDefaultDtcPrefix)).toEqual([
    'P0420',
    'U0100',
    'P03001',
  ])
})

it('sends a car that must not drive to a workshop, without steps to try at home', () => {
  expect(lookup.lookupDtcOffline('P0217')).toMatchObject({can_drive: 'stop', self_fix_steps: null})
})

it('asks the tables in turn: ours, the maker’s, the standard’s', () => {
  const {lookupDtcOfflineForMake: find} = lookup
  expect(find('P0301', 'Toyota').severity).toBe('warn')
  expect(find('p1604', ' TOYOTA ')).toEqual({
    code: 'P1604',
    known: true,
    group: 'powertrain',
    title_vi: null,
    title_en: 'Engine hard to start',
  })
  expect(find('C0051', 'Toyota')).toMatchObject({
    severity: 'warn',
    can_drive: 'caution',
    source: 'generic',
    title_vi: null,
    causes_en: expect.arrayContaining(['Loose connector']),
  })
  for (const make of [null, undefined, ' ', 'Honda', 'constructor']) {
    expect(find('P1604', make)).toEqual({code: 'P1604', known: false})
  }
  expect(lookup.lookupDtcManufacturerOffline('P0420', 'Toyota')).toBeNull()
  expect(lookup.lookupDtcGenericFallback('P0420')).toBeNull()
})

it('suggests the first codes that begin so', () => {
  const codes = (prefix: string) => lookup.suggestDtcOffline(prefix).map(({code}) => code)
  expect(codes(' ')).toEqual([])
  expect(codes('p030')).toEqual('P0300 P0301 P0302 P0303 P0304 P0305 P0306 P0307'.split(' '))
  expect(codes('P0420')).toEqual(['P0420'])
})

it('tells costs in Vietnam only', () => {
  expect(lookup.findingCostLabel('P0128')).toBe('400.000đ - 2.500.000đ')
  expect(lookup.findingCostLabel('C0051')).toBeNull()
  expect(lookup.findingCostLabel(undefined)).toBeNull()
  setRegionProfile({...DEFAULT_REGION, currency: 'MYR'})
  expect(lookup.findingCostLabel('P0128')).toBeNull()
  expect(dtcCostEstimatesAvailable(DEFAULT_REGION)).toBe(true)
})

it('names a code in the language of the reader, as far as it has a name there', () => {
  const both = {title_vi: 'Máy số 1 bỏ lửa', title_en: 'Cylinder 1 misfire'}
  expect(getDtcDisplayTitle(both, 'vi', '?')).toBe(both.title_vi)
  expect(getDtcDisplayTitle(both, 'ja', '?')).toBe(both.title_en)
  expect(getDtcDisplayTitle({...both, title_vi: null}, 'vi', '?')).toBe(both.title_en)
  expect(getDtcDisplayTitle({title_vi: 'Máy'}, 'ja', '?')).toBe('?')
})

it('words the findings of known rules, and those of new ones in general', () => {
  const t = (key: keyof typeof viDictionary) => viDictionary[key]
  const title = (ruleId: string) => diagnosticRuleText({ruleId}, 'title', t)
  expect(title('engine-overheat')).toBe(viDictionary['obd.rule.engine_overheat.title'])
  expect(title('new-from-the-server')).toBe('Cảnh báo chẩn đoán')
})
