import type {Notebook} from '@/api/services'
import {vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {FigureBox, FigureRow} from '@/components/cards/FigureBox'
import {useT} from '@/i18n'
import {NO_VALUE} from '@/region'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {scoreColor} from '../vehicles/detail/HealthSummaryCard'
import {fuelName} from '../vehicles/fuelName'

type Props = {vehicle: Vehicle; notebook: Notebook; score: number | null}

export function Figures({vehicle, notebook, score}: Props) {
  const t = useT()
  const colors = useColors()
  const {formatKm, formatVND} = useFormat()
  return (
    <FigureRow>
      <FigureBox
        label={t('dossier.total_service_cost')}
        value={formatVND(notebook.cost)}
        valueColor={colors.warning}
      />
      <FigureBox
        label={t('dossier.service_count')}
        value={String(notebook.services.length)}
        valueColor={colors.success}
      />
      <FigureBox
        label={t('dossier.odo_label')}
        value={formatKm(vehicleOdometer(vehicle))}
        valueColor={colors.primary}
      />
      {score === null ? (
        <FigureBox
          label={t('vehicles.fuel_type_label')}
          value={vehicle.fuel_type ? fuelName(vehicle.fuel_type, t) : NO_VALUE}
          valueColor={colors.textSecondary}
        />
      ) : (
        <FigureBox
          label={t('dossier.health_score')}
          value={`${score}/100`}
          valueColor={scoreColor(score, colors)}
        />
      )}
    </FigureRow>
  )
}
