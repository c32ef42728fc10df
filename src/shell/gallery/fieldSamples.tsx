import {useState} from 'react'
import {PickerModal} from '@/components/choices/PickerModal'
import {DatePickerField} from '@/components/form/DatePickerField'
import {FieldRow} from '@/components/form/FieldRow'
import {Labelled} from '@/components/form/Labelled'
import {MoneyInput} from '@/components/form/MoneyInput'
import {MoneyQuickSuggest} from '@/components/form/MoneyQuickSuggest'
import {OdometerInput} from '@/components/form/OdometerInput'
import type {Photo} from '@/components/form/pickPhoto'
import {ReceiptPicker} from '@/components/form/ReceiptPicker'
import {SwitchRow} from '@/components/form/SwitchRow'
import {TapField} from '@/components/form/TapField'
import {TextField} from '@/components/form/TextField'
import {NoteLine} from '@/components/states/NoteLine'
import {useUnitText} from '@/stores/region'
import {useSampleText} from './samples'

export function FieldSamples() {
  const say = useSampleText()
  const [name, setName] = useState('')
  const inUnits = useUnitText()
  const [day, setDay] = useState('2025-03-10')
  const [isDefault, setIsDefault] = useState(true)
  return (
    <>
      <TextField
        required
        label={say('vehicles.name_label')}
        placeholder={say('vehicles.name_placeholder')}
        value={name}
        onChangeText={setName}
        error={name ? undefined : say('vehicles.name_required_msg')}
      />
      <AmountSamples />
      <FieldRow>
        <DatePickerField label={say('refuels.date_label')} value={day} onChange={setDay} />
        <PickerSample />
      </FieldRow>
      <FieldRow>
        <TextField
          inputMode="decimal"
          label={inUnits(say('vehicles.tank_capacity_label'))}
          placeholder={say('add_vehicle.tank_placeholder')}
        />
        <TextField
          inputMode="decimal"
          label={inUnits(say('vehicles.consumption_official_label'))}
          placeholder={say('add_vehicle.consumption_placeholder')}
          hint={say('add_refuel.reference_price')}
        />
      </FieldRow>
      <TextField
        multiline
        label={say('refuels.note_label')}
        hint={say('vehicles.name_placeholder')}
        value={name}
        onChangeText={setName}
      />
      <SwitchRow label={say('vehicles.set_default')} value={isDefault} onChange={setIsDefault} />
      <ReceiptSample />
    </>
  )
}

function AmountSamples() {
  const say = useSampleText()
  const inUnits = useUnitText()
  const [amount, setAmount] = useState('150')
  const [reading, setReading] = useState('45210')
  return (
    <>
      <Labelled required label={inUnits(say('refuels.total_amount_label'))}>
        <MoneyInput value={amount} onChangeText={setAmount} placeholder="0" />
        <MoneyQuickSuggest rawValue={amount} onSelect={setAmount} />
      </Labelled>
      <Labelled label={say('vehicles.odo_current_label')}>
        <OdometerInput value={reading} onChangeText={setReading} />
        <NoteLine icon="history" text={inUnits(say('odometer.prefilled_hint'))} />
        <NoteLine warning icon="exclamation-triangle" text={say('add_refuel.fuel_discontinued')} />
      </Labelled>
    </>
  )
}

const BRANDS = Array.from({length: 250}, (_, id) => ({id, name: `Ô tô điện ${id + 1}`}))

function PickerSample() {
  const say = useSampleText()
  const [open, setOpen] = useState(false)
  const [brand, setBrand] = useState<string>()
  return (
    <Labelled label={say('vehicles.make_label')}>
      <TapField
        text={brand}
        placeholder={say('add_vehicle.select_brand')}
        onPress={() => setOpen(true)}
      />
      <PickerModal
        visible={open}
        title={say('add_vehicle.select_brand')}
        items={BRANDS}
        onSelect={({name}) => {
          setBrand(name)
          setOpen(false)
        }}
        onClose={() => setOpen(false)}
      />
    </Labelled>
  )
}

function ReceiptSample() {
  const say = useSampleText()
  const [photo, setPhoto] = useState<Photo | null>(null)
  const [removed, setRemoved] = useState(false)
  return (
    <Labelled label={say('services.receipt_label')}>
      <ReceiptPicker
        photo={photo}
        existingUrl={null}
        removed={removed}
        onPicked={setPhoto}
        onRemoved={setRemoved}
      />
    </Labelled>
  )
}
