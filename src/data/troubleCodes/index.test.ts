import {DTC_DICTIONARY, DTC_GENERIC_FALLBACK, DTC_MANUFACTURER_TITLES} from '.'

const CODE = /^[PCBU][0-9A-F]{4}$/

it('holds sound rows only', () => {
  const rows = [...DTC_DICTIONARY.entries, ...DTC_GENERIC_FALLBACK.entries]
  const codes = rows.map(({code}) => code)
  const own = Object.values(DTC_MANUFACTURER_TITLES.makes).flatMap(Object.entries)
  expect(codes.filter((code, place) => codes.indexOf(code) !== place)).toEqual([])
  expect([...codes, ...own.map(([code]) => code)].filter(code => !CODE.test(code))).toEqual([])
  expect(rows.filter(({en}) => !en.trim())).toEqual([])
  expect(own.filter(([, title]) => !title.trim())).toEqual([])
  // A maker's own code mustn't stand in the dictionary too, whose entry would hide the maker's meaning.
  expect(own.filter(([code]) => codes.includes(code))).toEqual([])

  const wrong = DTC_DICTIONARY.entries.filter(
    ({code, group, vi, en, severity, can_drive, cost_min, cost_max, action_vi, self_fix_steps}) =>
      !vi.trim() ||
      vi === en ||
      group !== {P: 'powertrain', B: 'body', C: 'chassis', U: 'network'}[code.charAt(0)] ||
      // An entry has both advice and costs, or neither.
      (action_vi === undefined) !== (cost_min === undefined) ||
      (cost_min ?? 0) > (cost_max ?? 0) ||
      // Or a red "critical" would stand below "keep an eye on it".
      (severity === 'critical') !== (can_drive === 'stop') ||
      // Steps for the owner are never shown for such severe codes.
      (self_fix_steps && can_drive === 'stop'),
  )
  expect(wrong).toEqual([])
})

it('explains at least the 300 commonest codes to a driver, each under a name of its own', () => {
  const told = DTC_DICTIONARY.entries.filter(({action_vi}) => action_vi)
  const stops = /đừng (?:chạy|nổ)|cứu hộ|tấp vào|dừng xe, |dừng lại|tắt máy ngay/i
  const calmElsewhere = told.filter(
    ({action_vi = '', warning}) => stops.test(action_vi.replace(/dừng xe là máy/, '')) && !warning,
  )
  expect(calmElsewhere.map(({code}) => code)).toEqual([])
  expect(told.length).toBeGreaterThanOrEqual(300)
  expect(new Set(DTC_DICTIONARY.entries.map(({vi}) => vi)).size).toBe(DTC_DICTIONARY.count)
})
