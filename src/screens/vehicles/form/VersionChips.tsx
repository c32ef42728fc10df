import {StyleSheet, View} from 'react-native'
import type {VehicleSpec} from '@/api/vehicleSpecs'
import {Chip, ChipRow} from '@/components/Chip'
import {Labelled} from '@/components/form/Labelled'
import type {Change} from '@/components/form/useDraft'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import type {RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'
import type {AddDraft} from './addDraft'
import {applySpec, specChipLabel} from './catalogue'

type Props = {
  versions: readonly VehicleSpec[]
  draft: AddDraft
  change: Change<AddDraft>
  region: RegionProfile
}

export function VersionChips({versions, draft, change, region}: Props) {
  const t = useT()
  const {border} = useColors()
  return (
    <View style={[styles.section, {borderTopColor: border}]}>
      <Labelled label={t('add_vehicle.version_label')}>
        <ChipRow toEdge>
          {versions.map(version => (
            <Chip
              key={version.id}
              label={specChipLabel(version, t)}
              selected={version.id === draft.picked.spec?.id}
              onPress={() => change(newest => applySpec(newest, version, region))}
            />
          ))}
        </ChipRow>
      </Labelled>
    </View>
  )
}

const styles = StyleSheet.create({
  section: {borderTopWidth: 1, paddingTop: space.m},
})
