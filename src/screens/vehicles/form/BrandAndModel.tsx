import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {VehicleBrand, VehicleSpecCascade} from '@/api/vehicleSpecs'
import {Labelled} from '@/components/form/Labelled'
import {TapField} from '@/components/form/TapField'
import type {Change} from '@/components/form/useDraft'
import {LinkButton} from '@/components/LinkButton'
import {space} from '@/components/look'
import {type PickerItem, PickerModal} from '@/components/PickerModal'
import {useT} from '@/i18n'
import {isBuilt} from '@/navigation/built'
import {useRegion} from '@/stores/region'
import type {AddDraft} from './addDraft'
import {chooseBrand, chooseModel, modelsOf, specsOf} from './catalogue'

type Props = {
  brands: readonly VehicleBrand[]
  catalogue: VehicleSpecCascade
  draft: AddDraft
  change: Change<AddDraft>
  /** The user doesn't find the vehicle. */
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
        onSelect={picked => change(chooseBrand(picked))}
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
        {brand && model && isBuilt('MaintenanceSchedule') && (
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

type PickerProps<Item extends PickerItem> = {
  label: string
  title: string
  placeholder: string
  chosen: Item | undefined
  items: readonly Item[]
  onSelect(item: Item): void
}

function PickerField<Item extends PickerItem>(props: PickerProps<Item>) {
  const {label, title, placeholder, chosen, items, onSelect} = props
  const [open, setOpen] = useState(false)
  return (
    <Labelled label={label}>
      <TapField
        text={chosen?.name}
        placeholder={placeholder}
        disabled={items.length === 0}
        onPress={() => setOpen(true)}
      />
      <PickerModal
        visible={open}
        title={title}
        items={items}
        onSelect={item => {
          setOpen(false)
          onSelect(item)
        }}
        onClose={() => setOpen(false)}
      />
    </Labelled>
  )
}

const styles = StyleSheet.create({
  // The links' own height keeps them apart from the field that they belong to.
  links: {marginVertical: -space.m},
})
