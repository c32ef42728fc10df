import type {DistanceUnit, EconomyUnit, VolumeUnit} from '@/region'

export type Units = {distance: DistanceUnit; volume: VolumeUnit; economy: EconomyUnit}

export const economyOptionsFor = (distance: DistanceUnit): EconomyUnit[] =>
  distance === 'mi' ? ['mpgUS', 'mpgUK'] : ['L100', 'kmL']

/** The economy unit itself where it goes with the distance, else the usual one. */
function fixEconomy(distance: DistanceUnit, volume: VolumeUnit, economy: EconomyUnit): EconomyUnit {
  if (economyOptionsFor(distance).includes(economy)) return economy
  if (distance !== 'mi') return 'L100'
  return volume === 'galUK' ? 'mpgUK' : 'mpgUS'
}

export const withDistance = ({volume, economy}: Units, distance: DistanceUnit): Units => ({
  distance,
  volume,
  economy: fixEconomy(distance, volume, economy),
})

/** Miles per gallon are those of the chosen gallon. */
export function withVolume({distance, economy}: Units, volume: VolumeUnit): Units {
  const isPerGallon = economy === 'mpgUS' || economy === 'mpgUK'
  if (!isPerGallon) return {distance, volume, economy}
  const wanted = volume === 'galUK' ? 'mpgUK' : economy
  return {distance, volume, economy: fixEconomy(distance, volume, wanted)}
}
