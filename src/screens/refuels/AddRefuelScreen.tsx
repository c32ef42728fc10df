import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import type {ScrollView} from 'react-native'
import {fuelTypeMeta, isElectric} from '@/api/vehicleFacts'
import {Button} from '@/components/buttons/Button'
import {useHeaderButton} from '@/components/buttons/HeaderButton'
import {PillButton} from '@/components/buttons/PillButton'
import {RowButton} from '@/components/buttons/RowButton'
import {DatePickerField} from '@/components/form/DatePickerField'
import {SetAsideNote} from '@/components/form/SetAsideNote'
import {useFirstField} from '@/components/form/useFirstField'
import {VehicleField} from '@/components/form/VehicleField'
import {FormPage} from '@/components/page/Page'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {RegionScope} from '@/stores/region'
import {TotalField, VolumeAndPrice} from './form/AmountFields'
import {ChargingButton, ChargingLink, ChargingNotice} from './form/Charging'
import {FullTankSwitch, NoteField} from './form/DetailFields'
import {chooseFuelType, chooseZone} from './form/enterAmounts'
import {FuelTypeFields} from './form/FuelTypeFields'
import {OdometerSection} from './form/OdometerSection'
import {priceNote} from './form/priceNote'
import {type CameraMode, RefuelCamera} from './form/RefuelCamera'
import {StationSection} from './form/StationSection'
import {type RefuelForm, useNewRefuel} from './form/useNewRefuel'
import {useSavingNewRefuel} from './form/useSavingNewRefuel'
import {useVoiceEntry} from './form/useVoiceEntry'

type Props = NativeStackScreenProps<RootRoutes, 'AddRefuel'>

export default function AddRefuelScreen({route, navigation}: Props) {
  const form = useNewRefuel(route.params?.vehicleId)
  useTitle(form, navigation)
  useHeaderButton({
    icon: 'history',
    labelKey: 'refuels.title',
    onPress: () => navigation.navigate('RefuelsList'),
  })
  const {vehicle, region} = form
  return (
    <RegionScope value={region}>
      {vehicle && isElectric(vehicle) ? (
        <FormPage footer={<ChargingButton vehicle={vehicle} />}>
          <RefuelledVehicle form={form} />
          <ChargingNotice vehicle={vehicle} />
        </FormPage>
      ) : (
        <RefuelEntry form={form} screen={{route, navigation}} />
      )}
    </RegionScope>
  )
}

const RefuelledVehicle = ({form}: {form: RefuelForm}) => (
  <VehicleField
    vehicles={form.vehicles}
    selectedId={form.vehicle?.id}
    onSelect={form.chooseVehicle}
    // Beside the name of the one that is charged, its own must stand.
    evenOne={!!form.charged}
  />
)

function RefuelEntry({form, screen}: {form: RefuelForm; screen: Props}) {
  const t = useT()
  const {draft, change, region, fuelTypes, fuelType} = form
  const [camera, setCamera] = useState<CameraMode>()
  const firstField = useFirstField()
  const page = useRef<ScrollView>(null)
  const {handleSmartVoice, handleOdoVoice, highlighted} = useVoiceEntry(form)
  const saving = useSavingNewRefuel(form)
  usePickedStation(form, screen)

  function submit() {
    // At the top a vehicle is chosen, or the first one added.
    if (!form.vehicle) page.current?.scrollTo({y: 0})
    saving.handleSubmit()
  }

  return (
    <>
      <FormPage
        ref={page}
        errors={saving.errors}
        footer={
          <Button
            icon="gas-pump"
            label={t('refuels.save_button')}
            busy={saving.isSaving}
            onPress={submit}
          />
        }
      >
        <RefuelledVehicle form={form} />
        {form.charged && <ChargingLink vehicle={form.charged} />}
        <FuelTypeFields
          types={fuelTypes.sold}
          onReload={fuelTypes.reload}
          selectedId={draft.fuelTypeId}
          onSelect={type => change(newest => chooseFuelType(newest, type, region))}
          zone={draft.zone}
          onZone={zone => change(newest => chooseZone(newest, zone, region))}
        />
        <TotalField
          ref={firstField}
          value={draft.total.text}
          onChange={form.handleTongTienChange}
          onLeave={form.fillEmptied}
          highlighted={highlighted.includes('total')}
          aids={
            <>
              <VoiceButton
                text={t('add_refuel.voice_short')}
                label={t('refuels.voice_label')}
                hint={t('refuels.voice_hint')}
                onResult={handleSmartVoice}
              />
              <PillButton
                icon="camera"
                label={t('ocr.title_receipt')}
                text={t('add_refuel.scan_receipt_short')}
                onPress={() => setCamera('receipt')}
              />
            </>
          }
        >
          <SetAsideNote field={draft.total} setAside={draft.setAside} />
        </TotalField>
        <VolumeAndPrice
          volume={draft.volume.text}
          price={draft.price.text}
          onVolume={form.handleSoLitChange}
          onPrice={form.handleGiaLitChange}
          onLeave={form.fillEmptied}
          volumeHighlighted={highlighted.includes('liters')}
          note={priceNote(draft, fuelType, region)}
        >
          <FullTankSwitch {...form} />
        </VolumeAndPrice>
        <OdometerSection
          form={form}
          highlighted={highlighted.includes('odo')}
          onHeard={handleOdoVoice}
          onCamera={() => setCamera('odo')}
        />
        <DatePickerField
          name="ngay"
          label={t('refuels.date_label')}
          value={draft.day}
          onChange={day => change({day})}
        />
        <StationSection form={form} />
        <MoreDetails form={form} />
      </FormPage>
      {camera && <RefuelCamera mode={camera} form={form} onClose={() => setCamera(undefined)} />}
    </>
  )
}

function MoreDetails({form}: {form: RefuelForm}) {
  const t = useT()
  const [open, setOpen] = useState(false)
  return (
    <>
      <RowButton
        title={t(open ? 'add_refuel.hide_details' : 'add_refuel.more_details')}
        expanded={open}
        onPress={() => setOpen(!open)}
      />
      {open && <NoteField {...form} />}
    </>
  )
}

function useTitle({vehicle}: RefuelForm, navigation: Props['navigation']): void {
  const t = useT()
  const isDiesel = fuelTypeMeta(vehicle).key === 'dau'
  useLayoutEffect(() => {
    navigation.setOptions({title: t(isDiesel ? 'refuels.add_title_dau' : 'refuels.add_title')})
  }, [navigation, t, isDiesel])
}

/** The map of stations hands over the one that was chosen, also to a form that is open already. */
function usePickedStation({change}: RefuelForm, {route, navigation}: Props): void {
  const station = route.params?.pickedStation
  useEffect(() => {
    if (!station) return
    change({station})
    navigation.setParams({pickedStation: undefined})
  }, [station, change, navigation])
}
