import {useState} from 'react'
import {Button} from '@/components/buttons/Button'
import {FormPage} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {type DistanceUnit, ECONOMY_LABEL, type VolumeUnit} from '@/region'
import {useRegion} from '@/stores/region'
import {ChoiceField} from './ChoiceField'
import {economyOptionsFor, type Units, withDistance, withVolume} from './unitChoices'
import {useSavingUnits} from './useSavingUnits'

const DISTANCES: readonly {id: DistanceUnit; labelKey: TextKey}[] = [
  {id: 'km', labelKey: 'units.km'},
  {id: 'mi', labelKey: 'units.mi'},
]
const VOLUMES: readonly {id: VolumeUnit; labelKey: TextKey}[] = [
  {id: 'L', labelKey: 'units.liter'},
  {id: 'galUS', labelKey: 'units.gal_us'},
  {id: 'galUK', labelKey: 'units.gal_uk'},
]

/** In which units the account reads and enters its figures. */
export default function UnitsSettingsScreen() {
  const t = useT()
  const region = useRegion()
  // Until something is chosen, the region may still become known.
  const [chosen, choose] = useState<Units>()
  const units = chosen ?? region
  const {distance, volume, economy} = units
  const isChanged =
    distance !== region.distance || volume !== region.volume || economy !== region.economy
  const {isSaving, save} = useSavingUnits(units)

  return (
    <FormPage
      footer={
        <Button label={t('units.save')} busy={isSaving} disabled={!isChanged} onPress={save} />
      }
    >
      <ChoiceField
        label={t('units.distance')}
        choices={DISTANCES.map(({id, labelKey}) => ({id, label: t(labelKey)}))}
        selectedId={distance}
        onSelect={id => choose(withDistance(units, id))}
      />
      <ChoiceField
        label={t('units.volume')}
        choices={VOLUMES.map(({id, labelKey}) => ({id, label: t(labelKey)}))}
        selectedId={volume}
        onSelect={id => choose(withVolume(units, id))}
      />
      <ChoiceField
        label={t('units.economy')}
        choices={economyOptionsFor(distance).map(id => ({id, label: ECONOMY_LABEL[id]}))}
        selectedId={economy}
        onSelect={id => choose({distance, volume, economy: id})}
      />
      <Text kind="small" tone="quiet">
        {t('units.hint')}
      </Text>
    </FormPage>
  )
}
