import {memo} from 'react'
import {VEHICLE_TYPES, type VehicleType, VIOLATION_GROUPS, type ViolationGroup} from '@/api/fines'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {Labelled} from '@/components/form/Labelled'
import {useT} from '@/i18n'
import {VEHICLE_ICONS} from './FineCard'

type Props = {
  /** Empty for all of them. */
  vehicle: VehicleType | ''
  group: ViolationGroup | ''
  onVehicle(vehicle: VehicleType | ''): void
  onGroup(group: ViolationGroup | ''): void
}

/** Memoised: the chips needn't be drawn again with each letter of the search. */
export const FineFilters = memo(({vehicle, group, onVehicle, onGroup}: Props) => {
  const t = useT()
  const all = {id: '', label: t('common.all')} as const
  const vehicles = VEHICLE_TYPES.map(id => ({
    id,
    icon: VEHICLE_ICONS[id],
    label: t(`traffic_fines.loai_${id}`),
  }))
  const groups = VIOLATION_GROUPS.map(id => ({id, label: t(`traffic_fines.nhom_${id}`)}))
  return (
    <>
      <Labelled label={t('traffic_fines.filter_vehicle_type')}>
        <ChoiceChips<VehicleType | ''>
          choices={[all, ...vehicles]}
          selectedId={vehicle}
          onSelect={onVehicle}
        />
      </Labelled>
      <Labelled label={t('traffic_fines.filter_violation_group')}>
        <ChoiceChips<ViolationGroup | ''>
          choices={[all, ...groups]}
          selectedId={group}
          onSelect={onGroup}
        />
      </Labelled>
    </>
  )
})
