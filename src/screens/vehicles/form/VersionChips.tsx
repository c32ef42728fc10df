import {StyleSheet, View} from 'react-native'
import type {VehicleSpec} from '@/api/vehicleSpecs'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {Labelled} from '@/components/form/Labelled'
import type {Change} from '@/components/form/useDraft'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'
import type {AddDraft} from './addDraft'
import {applySpec, specChipLabel} from './catalogue'

type Props = {
  versions: readonly VehicleSpec[]
  draft: AddDraft
  change: Change<AddDraft>
}

export function VersionChips({versions, draft, change}: Props) {
  const t = useT()
  const region = useRegion()
  const {border} = useColors()

  function choose(id: number) {
    const version = versions.find(candidate => candidate.id === id)
    if (version) change(newest => applySpec(newest, version, region))
  }

  return (
    <View style={[styles.section, {borderTopColor: border}]}>
      <Labelled label={t('add_vehicle.version_label')}>
        <ChoiceChips
          choices={versions.map(version => ({id: version.id, label: specChipLabel(version, t)}))}
          selectedId={draft.picked.spec?.id}
          onSelect={choose}
        />
      </Labelled>
    </View>
  )
}

const styles = StyleSheet.create({
  section: {borderTopWidth: 1, paddingTop: space.m},
})
