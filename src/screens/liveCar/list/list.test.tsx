import {act, render, screen} from '@testing-library/react'
import type {FastSnapshot} from '@/services/obd/session/liveValues'
import {testCar} from '../../../../test/liveCar'
import {FuelEconomyCard} from './FuelEconomyCard'
import {ValueTiles} from './ValueTiles'

const fuelEconomy = {
  source: 'maf',
  lPerHour: 1.2,
  instantL100: null,
  tripAvgL100: null,
  tripKm: 0,
  tripLiters: 0,
  timestamp: 0,
} as const
const fastAt = (speedKmh: number | null, rpm = 900): FastSnapshot => ({
  rpm,
  speedKmh,
  throttlePct: 0,
  timestamp: 0,
})

it.each([
  [0, true],
  [7, false],
  [null, false],
])('says of a car at %p km/h that it stands: %p', async (speedKmh, isSaid) => {
  const {car} = testCar({}, {fuelEconomy, fast: fastAt(speedKmh), smoothed: null})
  await act(async () => {
    render(<FuelEconomyCard car={car} officialL100={null} />)
  })
  expect(screen.getByText(/1,2/)).toBeTruthy()
  expect(!!screen.queryByText('Xe đang đứng yên')).toBe(isSaid)
})

it('shows the revs of the latest reading, and has them read out after their name', async () => {
  const {car} = testCar({}, {fast: fastAt(30, 1266.25)})
  await act(async () => {
    render(<ValueTiles car={car} />)
  })
  expect(screen.getByText('1266')).toBeTruthy()
  expect(screen.getByLabelText('RPM, 1266')).toBeTruthy()
})
