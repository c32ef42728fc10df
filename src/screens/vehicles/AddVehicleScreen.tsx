import {useCreateVehicle, useVehicles} from '@/api/vehicles'
import {Button} from '@/components/buttons/Button'
import {emptyField, typed} from '@/components/form/field'
import {useBringBack} from '@/components/form/KeptForm'
import {SetAsideNote} from '@/components/form/SetAsideNote'
import {SwitchRow} from '@/components/form/SwitchRow'
import {useDraft} from '@/components/form/useDraft'
import {useDraftInRegion} from '@/components/form/useDraftInRegion'
import {FormPage} from '@/components/page/Page'
import {useT} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {RegionScope, useRegion} from '@/stores/region'
import {applyCavetFields, newFields, newVehicle} from './form/addDraft'
import {CatalogueSection} from './form/CatalogueSection'
import {CountrySection} from './form/CountrySection'
import {NameField, PlateAndYearFields} from './form/DescriptionFields'
import {FuelFields} from './form/FuelFields'
import {MoreDetails} from './form/MoreDetails'
import {OdometerField} from './form/OdometerField'
import {PhotoField} from './form/PhotoField'
import {RegistrationScan} from './form/RegistrationScan'
import {useFormCountry} from './form/useFormCountry'
import {useSavingVehicle} from './form/useSavingVehicle'
import {draftInRegion} from './form/vehicleDraft'

export default function AddVehicleScreen() {
  const t = useT()
  const [draft, change, , isTouched] = useDraft(newVehicle)
  useBringBack(null, isTouched)
  const country = useFormCountry(useRegion())
  const {region} = country
  useDraftInRegion(region, change, draftInRegion)
  const isFirst = !useVehicles().data?.length
  const {mutateAsync: create} = useCreateVehicle()
  const saving = useSavingVehicle(draft, () =>
    create({
      data: newFields(draft, {region, country: country.code, countryShown: country.shown}),
      photo: draft.photo,
    }),
  )

  function submit() {
    if (!draft.name.trim() || draft.odometer.text) return saving.save()
    ask({
      title: t('add_vehicle.odo_confirm_title'),
      message: t('add_vehicle.odo_confirm_body'),
      buttons: [
        {text: t('add_vehicle.odo_confirm_skip'), style: 'destructive', onPress: saving.save},
        {text: t('common.cancel'), style: 'cancel'},
      ],
    })
  }

  const parts = {draft, change}
  return (
    <RegionScope value={region}>
      <FormPage
        ref={saving.setPage}
        error={saving.message}
        errors={saving.errors}
        footer={
          <Button
            icon="car-side"
            label={t('vehicles.submit_add')}
            busy={!!saving.sending}
            onPress={submit}
          />
        }
      >
        <RegistrationScan onRead={fields => change(newest => applyCavetFields(newest, fields))} />
        <CountrySection hints country={country} saving={saving}>
          <SetAsideNote field={typed(emptyField, draft.extra.gia_mua)} setAside={draft.setAside} />
        </CountrySection>
        <NameField {...parts} />
        <CatalogueSection {...parts} />
        <PlateAndYearFields {...parts} />
        <FuelFields
          {...parts}
          ofMotorbike={draft.picked.model?.is_motorbike ? draft.fuelOfVersion?.chosen : undefined}
        />
        <OdometerField {...parts} />
        <MoreDetails {...parts} />
        <PhotoField
          uri={draft.photo?.uri}
          onPicked={photo => change({photo})}
          onRemoved={() => change({photo: null})}
        />
        {!isFirst && (
          <SwitchRow
            label={t('vehicles.set_default')}
            value={draft.isDefault}
            onChange={isDefault => change({isDefault})}
          />
        )}
      </FormPage>
    </RegionScope>
  )
}
