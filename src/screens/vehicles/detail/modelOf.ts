import type {Vehicle} from '@/api/vehicles'

/** The catalogue's model of a vehicle, as the maintenance schedule asks for it. */
export const modelOf = ({make, spec}: Pick<Vehicle, 'make' | 'spec'>) => ({
  modelId: spec?.vehicle_model?.id,
  brandName: make ?? undefined,
  modelName: spec?.vehicle_model?.name,
})
