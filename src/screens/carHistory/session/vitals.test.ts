import type {ObdSessionSummary} from '@/api/obdSummary'
import {translate} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {showDrivingScoreDetail} from './explanations'
import {vitalsOf} from './vitals'

const shown = (summary: Partial<ObdSessionSummary>) =>
  Object.fromEntries(
    vitalsOf(summary as ObdSessionSummary, translate).flatMap(({vitals}) =>
      vitals.map(({label, value, unit = ''}) => [label, value + unit]),
    ),
  )

it('leaves out what the car didn’t tell', () => {
  // A lamp may be lit for a code that the car hasn't told.
  const untold = {dtc_count: 0, has_told_codes: false, mil_on: true}
  expect(shown(untold)).toEqual({'obd.report_mil': 'Sáng'})
  const electric = {voltage_avg: 14.1, speed_max: 61, coolant_max: null}
  expect(shown({...electric, readiness_ready_count: 5, readiness_supported_count: 5})).toEqual({
    'obd.report_voltage': '14,1V',
    'obd.report_top_speed': '61 km/h',
  })
})

it.each<[Partial<ObdSessionSummary>, object]>([
  [{coolant_min: 82, coolant_max: 82}, {'obd.report_coolant': '82°C'}],
  [{coolant_min: 75, coolant_max: 96}, {'obd.report_coolant': '75-96°C'}],
  [{coolant_min: null, coolant_max: 96}, {'obd.report_coolant': '96°C'}],
  [{oil_temp_avg: 95.4, oil_temp_max: 112.6}, {'obd.report_oil_temp': '95-113°C'}],
  [{voltage_min: 12.04, voltage_max: 14.46}, {'obd.report_voltage_range': '12,0-14,5V'}],
  [{fuel_used_liters_est: 0.72, fuel_economy_liters_est: 0.18}, {'obd.report_fuel_used': '0,7 L'}],
  [{fuel_used_liters_est: 0.64, fuel_economy_liters_est: 0.77}, {'obd.report_fuel_used': '0,8 L'}],
  [{fuel_economy_liters_est: 0.842}, {'obd.report_fuel_used': '0,8 L'}],
  [{readiness_ready_count: 0, readiness_supported_count: 6}, {'obd.report_readiness': '0/6'}],
  [{mil_on: false}, {'obd.report_mil': 'Tắt', 'obd.report_dtc': '0'}],
])('writes %j as %j', (summary, texts) => {
  expect(shown(summary)).toMatchObject(texts)
})

it('never calls what a part of the way took the fuel of the whole drive', () => {
  const followed = {fuel_economy_liters_est: 0.18, fuel_economy_km_est: 2.9}
  expect(shown({...followed, obd_distance_km: 3})).toHaveProperty(['obd.report_fuel_used'], '0,2 L')
  expect(shown({...followed, obd_distance_km: 12.4})).not.toHaveProperty(['obd.report_fuel_used'])
})

it.each([
  [
    {harsh_brake_count: 2, night_penalty: 3.4, idle_penalty: 0},
    /^Phanh gấp: 2\nChạy đêm \(23h-5h\): -3 điểm$/,
  ],
  [{harsh_brake_count: 0, night_penalty: 0, idle_penalty: 0}, /^Không bị trừ điểm[^\n]*$/],
  [{harsh_brake_count: 0}, /^[^\n]+\n\n[^\n]+$/],
])('explains a score with %j', (figures, message) => {
  useQuestions.setState({waiting: []})
  showDrivingScoreDetail(translate, {driving_score: 90, harsh_accel_count: 0, ...figures})
  expect(useQuestions.getState().waiting).toMatchObject([
    {title: 'Điểm lái xe: 90/100', message: expect.stringMatching(message)},
  ])
})
