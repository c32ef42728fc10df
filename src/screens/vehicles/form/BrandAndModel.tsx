import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {VehicleBrand, VehicleSpecCascade} from '@/api/vehicleSpecs'
import {LinkButton} from '@/components/buttons/LinkButton'
import {PickerField} from '@/components/form/PickerField'
import type {Change} from '@/components/form/useDraft'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {useRegion} from '@/stores/region'
import type {AddDraft} from './addDraft'
import {chooseBrand, chooseModel, modelsOf, specsOf} from './catalogue'

type Props = {
  brands: readonly VehicleBrand[]
  catalogue: VehicleSpecCascade
  draft: AddDraft
  change: Change<AddDraft>
  /** The vehicle isn't in the lists, so its make and model are typed. */
  onType(): void
}

export function BrandAndModel({brands, catalogue, draft, change, onType}: Props) {
  const t = useT()
  const region = useRegion()
  const navigation = useNavigation()
  const {brand, model} = draft.picked
  const models = modelsOf(catalogue, brand)
  return (
    <>
      <PickerField
        label={t('vehicles.make_label')}
        title={t('add_vehicle.select_brand')}
        placeholder={t('add_vehicle.select_brand_placeholder')}
        chosen={brand}
        items={brands}
        onSelect={picked => change(newest => chooseBrand(newest, picked))}
      />
      {brand && (
        <PickerField
          label={t('vehicles.model_label')}
          title={t('add_vehicle.select_model')}
          placeholder={t(
            models.length > 0
              ? 'add_vehicle.select_model_placeholder'
              : 'add_vehicle.no_model_in_db',
          )}
          chosen={model}
          items={models}
          onSelect={picked =>
            change(newest => chooseModel(newest, picked, specsOf(catalogue, picked), region))
          }
        />
      )}
      <View style={styles.links}>
        {brand && model && (
          <LinkButton
            onward
            icon="external-link-alt"
            label={t('maintenance_schedule.view_for_this_vehicle')}
            onPress={() =>
              navigation.navigate('MaintenanceSchedule', {
                modelId: model.id,
                brandName: brand.name,
                modelName: model.name,
              })
            }
          />
        )}
        <LinkButton
          onward
          icon="keyboard"
          label={t('add_vehicle.manual_fallback_hint')}
          onPress={onType}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  // The links' own height keeps them apart from the field that they belong to.
  links: {marginVertical: -space.s},
})
