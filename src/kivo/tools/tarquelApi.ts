import dayjs from 'dayjs'
import {listIn, unwrap} from '@/api/client/client'
import {type FuelType, fuelTypesApi, usualFuelType} from '@/api/fuelTypes'
import type {VehicleHealth} from '@/api/health'
import {type DashboardData, dashboardApi} from '@/api/home'
import {obdApi} from '@/api/obd'
import {addReading, type OdometerFields, odometerApi} from '@/api/odometer'
import {addRefuel, type Refuel, type RefuelFields, refuelsApi} from '@/api/refuels'
import {remindersApi} from '@/api/reminders'
import {gpsTripsApi} from '@/api/trips'
import {loadedVehicles, vehiclesApi} from '@/api/vehicles'
import {weatherApi} from '@/api/weather'
import {drivenOn} from '@/data/drives'
import {round} from '@/data/figures'
import {pricePerLiterToInput} from '@/region'
import type {AgentToolContext} from './types'

/** The phone's own day, so many days back. */
export const localDateOffset = (daysBack: number): string =>
  dayjs().subtract(daysBack, 'day').format('YYYY-MM-DD')

async function homeOf(vehicleId: number | null): Promise<DashboardData> {
  const {data: body} = await dashboardApi.get(vehicleId)
  return unwrap<DashboardData>(body) ?? {}
}

/** The account's records as Kivo reads them. Every call asks the server; failures are the caller's. */
export const TarquelApi = {
  async getHealthScore(vehicleId: number): Promise<VehicleHealth | null> {
    return unwrap<VehicleHealth | null>((await vehiclesApi.health(vehicleId)).data)
  },

  async getFuelConsumptionOrgan(vehicleId: number) {
    const {organs} = (await TarquelApi.getHealthScore(vehicleId)) ?? {}
    return (Array.isArray(organs) && organs.find(({key}) => key === 'tieu_thu')) || null
  },

  async getFuelExpenseSummary(vehicleId: number | null) {
    const home = await homeOf(vehicleId)
    const {this_month = null, last_month = null, all_time = null} = home
    // Many people know it the other way round: 6.1 L/100 km is 16.4 km a litre.
    const l100 = Number(home.consumption)
    const km_per_l = l100 > 0 ? round(100 / l100, 1) : null
    return {this_month, last_month, all_time: all_time && {...all_time, km_per_l}}
  },

  getFuelPrediction: async (vehicleId: number | null) =>
    (await homeOf(vehicleId)).prediction ?? null,

  /** L/100 km; 0 where it isn't known. */
  getUsualConsumption: async (vehicleId: number | null) =>
    Number((await homeOf(vehicleId)).consumption ?? 0),

  async getDaySummary(vehicleId: number, day: 'today' | 'yesterday' = 'yesterday') {
    const at = localDateOffset(day === 'yesterday' ? 1 : 0)
    return (await vehiclesApi.daySummary(vehicleId, at)).data.data ?? null
  },

  getUpcomingReminders: async (vehicleId: number) => (await remindersApi.list(vehicleId)).data,

  async getTodayTrips(vehicleId: number) {
    const today = dayjs()
    const since = today.startOf('day').toISOString()
    const until = today.endOf('day').toISOString()
    // Of a span the server gives all trips, not a page.
    const {data: trips} = (await gpsTripsApi.tripsInRange(vehicleId, since, until)).data
    const todays = trips.filter(({started_at}) => today.isSame(started_at, 'day'))
    const {km, seconds} = drivenOn(todays)
    return {
      trips_count: todays.length,
      total_km: round(km, 1),
      total_driving_seconds: Math.round(seconds),
    }
  },

  getCurrentOdometer: async (vehicleId: number) => (await odometerApi.list(vehicleId)).data,

  getRefuels: async (vehicleId: number) => (await refuelsApi.list(vehicleId)).data,

  getSessionHistory: async (vehicleId: number, days = 30) =>
    (await obdApi.historySessions(vehicleId, days)).data.data,

  async findNearbyFuelStations(latitude: number, longitude: number) {
    return (await refuelsApi.nearbyStations(latitude, longitude)).stations ?? []
  },

  async findNearbyChargingStations(latitude: number, longitude: number) {
    return (await refuelsApi.nearbyCharging(latitude, longitude)).stations ?? []
  },

  getCostSummary: async (vehicleId: number, days = 30) =>
    (await vehiclesApi.costSummary(vehicleId, days)).data.data,

  getLifetimeCost: async (vehicleId: number) =>
    (await vehiclesApi.costSummaryLifetime(vehicleId)).data.data,

  getWeather: async (latitude: number, longitude: number) =>
    (await weatherApi.get(latitude, longitude)).data.data ?? null,

  /** The fuel types that are sold where the vehicle is. */
  getFuelTypes: async (vehicleId: number | null) =>
    listIn<FuelType>((await fuelTypesApi.list(vehicleId)).data),

  /**
   * The fuel types with a price that are sold where the vehicle is, each priced a litre or a gallon
   * as there. What the vehicle is usually filled with comes first: the model takes it where the user names none.
   */
  async getFuelTypesWithPrices({vehicleId, region}: AgentToolContext) {
    const priceOf = (perLiter: number) =>
      region.volume === 'L' ? perLiter : Number(pricePerLiterToInput(perLiter, region))
    const [types, refuels] = await Promise.all([
      TarquelApi.getFuelTypes(vehicleId),
      vehicleId ? TarquelApi.getRefuels(vehicleId).catch(() => undefined) : undefined,
    ])
    const sold = types.flatMap(({id, ten, nhom, kich_hoat, gia_hien_tai: price}) =>
      kich_hoat && price != null ? [{id, ten, nhom, gia_hien_tai: priceOf(price)}] : [],
    )
    const vehicle = loadedVehicles().find(({id}) => id === vehicleId)
    const usual = usualFuelType(sold, listIn<Refuel>(refuels), vehicle)
    return usual ? [usual, ...sold.filter(type => type !== usual)] : sold
  },

  /** What a litre cost on that day. */
  getFuelPrice: async (type: number, day: string) =>
    (await refuelsApi.fuelPrice(type, day)).data.gia ?? undefined,

  createOdometerReading: (vehicle_id: number, fields: OdometerFields) =>
    addReading({vehicle_id, ...fields}),

  createRefuel: (vehicle_id: number, fields: Omit<RefuelFields, 'vehicle_id'>) =>
    addRefuel({vehicle_id, ...fields}),
}
