import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import type {Change} from '@/components/form/useDraft'
import type {RegionProfile} from '@/region'
import {useUnitT} from '@/stores/region'
import type {AddDraft} from './addDraft'

type Props = {draft: AddDraft; change: Change<AddDraft>; region: RegionProfile}

export function OdometerField({draft, change, region}: Props) {
  const t = useUnitT(region)
  return (
    <Labelled
      name="odo_ban_dau"
      label={t('vehicles.odo_current_label')}
      hint={draft.odometer ? undefined : t('add_vehicle.odo_score_hint')}
    >
      <OdometerInput
        region={region}
        placeholder={t('vehicles.odo_current_placeholder')}
        value={draft.odometer}
        onChangeText={odometer => change({odometer})}
      />
    </Labelled>
  )
}
