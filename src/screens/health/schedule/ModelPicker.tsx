import {useState} from 'react'
import {useSpecCatalogue, type VehicleBrand} from '@/api/vehicleSpecs'
import {PickerField} from '@/components/form/PickerField'
import {FormPage} from '@/components/page/Page'
import {ErrorView} from '@/components/states/ErrorView'
import {useT} from '@/i18n'
import {modelsOf, NO_CATALOGUE} from '@/screens/vehicles/form/catalogue'

/** A model of the catalogue, with the names to show until its schedule tells them. */
export type Model = {id: number; brandName?: string; modelName?: string}

/** Finds the model whose schedule is wanted. */
export function ModelPicker({onChoose}: {onChoose(model: Model): void}) {
  const t = useT()
  const {data: catalogue = NO_CATALOGUE, isError, refetch} = useSpecCatalogue()
  const [brand, setBrand] = useState<VehicleBrand>()
  return (
    <FormPage>
      {isError && <ErrorView message={t('common.error_load')} onRetry={refetch} />}
      <PickerField
        label={t('vehicles.make_label')}
        title={t('vehicles.make_label')}
        placeholder={t('add_vehicle.select_brand_placeholder')}
        chosen={brand}
        items={catalogue.brands}
        onSelect={(chosen: VehicleBrand) => setBrand(chosen)}
      />
      {brand && (
        <PickerField
          label={t('vehicles.model_label')}
          title={t('vehicles.model_label')}
          placeholder={t('add_vehicle.select_model_placeholder')}
          chosen={undefined}
          items={modelsOf(catalogue, brand)}
          onSelect={({id, name}) => onChoose({id, brandName: brand.name, modelName: name})}
        />
      )}
    </FormPage>
  )
}
