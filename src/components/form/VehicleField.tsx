import type {Vehicle} from '@/api/vehicles'
import {useT} from '@/i18n'
import {ErrorView} from '../ErrorView'
import {VehicleChips} from '../VehicleChips'
import {Labelled} from './Labelled'

type Props = {
  vehicles: readonly Vehicle[]
  selectedId: number | undefined
  onSelect(id: number): void
  /** The list couldn't be loaded, so that there is nothing to save a record for. */
  isMissing: boolean
  onReload(): void
}

/** Which vehicle a record is for. Nothing where there is only one to choose. */
export function VehicleField({vehicles, selectedId, onSelect, isMissing, onReload}: Props) {
  const t = useT()
  if (isMissing) {
    return <ErrorView message={t('vehicles.cannot_load_list')} onRetry={onReload} />
  }
  return (
    vehicles.length > 1 && (
      <Labelled label={t('common.select_vehicle')}>
        <VehicleChips vehicles={vehicles} selectedId={selectedId} onSelect={onSelect} />
      </Labelled>
    )
  )
}
