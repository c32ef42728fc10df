import {act, screen} from '@testing-library/react'
import {CUSTOM_PID_DEFINITIONS} from '@/data/customPids'
import type {CustomPidDefinition} from '@/data/customPids/definition'
import {translate, useI18nStore} from '@/i18n'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {openScreen} from '../../../../../test/screens'
import {CustomPidSheet} from './CustomPidSheet'
import {nameOf, signOf} from './ownValues'

const def = (id: string, label: string, unit: string) => ({id, label, unit}) as CustomPidDefinition
const DEFS = [
  def('gear-1', 'Gear oil', '°C'),
  def('hybrid', 'Battery', '%'),
  def('gear-2', 'Gear oil', '°F'),
  def('km', 'Odometer', 'kilometers'),
  def('miles', 'Odometer, miles', 'miles'),
]
const Sheet = () => <CustomPidSheet visible defs={DEFS} onClose={() => {}} />

/** Opens the sheet and returns what hands it the car's answers. */
async function open() {
  let tell = (_: Record<string, number | null>) => {}
  jest.spyOn(obdLiveMonitor, 'onCustomPidSnapshot').mockImplementation(hear => {
    tell = values => act(() => hear({values, timestamp: 0}))
    return () => {}
  })
  await openScreen({Sheet}, 'Sheet')
  return (values: Record<string, number | null>) => tell(values)
}

it('shows the odometer only in the unit in which the car counts', async () => {
  const tell = await open()
  const odometer = () => screen.getByText('Số ODO').parentElement?.textContent
  tell({km: null, miles: 35_106})
  expect(odometer()).toBe('Số ODO35106 mi')
  tell({km: 56_498, miles: null})
  expect(odometer()).toBe('Số ODO56498 km')
})

it('shows whichever of several requests for one value the car answers', async () => {
  const tell = await open()
  const rows = () => ['Gear oil', 'Battery'].map(name => screen.getByText(name).parentElement)
  const texts = () => rows().map(row => row?.textContent)
  expect(texts()).toEqual(['Gear oil-', 'Battery-'])
  tell({'gear-2': 180.26, hybrid: 0})
  expect(texts()).toEqual(['Gear oil180,3 °F', 'Battery0 %'])
  tell({'gear-1': 82.34})
  expect(texts()).toEqual(['Gear oil82,3 °C', 'Battery0 %'])
  tell({'gear-1': null})
  expect(texts()).toEqual(['Gear oil180,3 °F', 'Battery0 %'])
})

it('names every built-in value and its unit in a Japanese driver’s language', async () => {
  await useI18nStore.getState().setLang('ja')
  const names = [...new Set(CUSTOM_PID_DEFINITIONS.map(def => nameOf(def, translate)))]
  expect(names.filter(name => !/[\u3040-\u9fff]/.test(name))).toEqual([])
  const units = [...new Set(CUSTOM_PID_DEFINITIONS.map(signOf))].sort()
  expect(units).toEqual(['', '%', 'A', 'L', 'V', 'bar', 'h', 'kPa', 'km', 'mi', 'psi', '°C'])
  await useI18nStore.getState().setLang('vi')
})
