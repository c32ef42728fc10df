import {Image, StyleSheet} from 'react-native'
import type {TextKey} from '@/i18n'
import type {CavetFields} from '@/recognition/registration'
import {useUnitT} from '@/stores/region'
import {Live} from '../aloud/Live'
import {Button} from '../buttons/Button'
import {DecimalInput} from '../form/DecimalInput'
import {Labelled} from '../form/Labelled'
import {MoneyInput} from '../form/MoneyInput'
import {OdometerInput} from '../form/OdometerInput'
import {TextField} from '../form/TextField'
import type {IconName} from '../icons/Icon'
import {radius} from '../look'
import {Notice} from '../states/Notice'
import type {OcrMode, Reading} from './reading'

type Props = {
  mode: OcrMode
  photo?: string
  reading: Reading
  onChange(reading: Reading): void
  onConfirm(): void
  onRetake(): void
}

export function ConfirmStep({mode, photo, reading, onChange, onConfirm, onRetake}: Props) {
  const t = useUnitT()
  const closer = mode === 'odo' && reading.status === 'manual'
  return (
    <>
      {photo && (
        <Image source={{uri: photo}} resizeMode="contain" style={styles.photo} aria-hidden />
      )}
      <StatusBanner status={reading.status} />
      <Fields
        mode={mode}
        reading={reading}
        onChange={change => onChange({...reading, ...change})}
      />
      <Button label={t('common.confirm')} onPress={onConfirm} />
      <Button
        kind="secondary"
        icon="redo"
        label={t(closer ? 'ocr.retake_closer' : 'ocr.retake')}
        onPress={onRetake}
      />
    </>
  )
}

const BANNERS: Record<Reading['status'], {color: string; icon: IconName; textKey: TextKey}> = {
  found: {color: '#16A34A', icon: 'check-circle', textKey: 'ocr.status_found'},
  unsure: {color: '#F59000', icon: 'exclamation-circle', textKey: 'ocr.status_unsure'},
  partial: {color: '#F59000', icon: 'exclamation-circle', textKey: 'ocr.status_partial'},
  manual: {color: '#888888', icon: 'keyboard', textKey: 'ocr.status_manual'},
}

function StatusBanner({status}: {status: Reading['status']}) {
  const t = useUnitT()
  const {textKey, ...look} = BANNERS[status]
  return (
    <Live role="status">
      <Notice text={t(textKey)} {...look} />
    </Live>
  )
}

type FieldsProps = {
  mode: OcrMode
  reading: Reading
  onChange(change: Partial<Reading>): void
}

function Fields({mode, reading, onChange}: FieldsProps) {
  const t = useUnitT()
  const placeholder = t('ocr.input_placeholder')
  const setValue = (value: string) => onChange({value})

  if (mode === 'odo') {
    return (
      <Labelled label={t('ocr.label_odo')}>
        <OdometerInput
          value={reading.value}
          onChangeText={setValue}
          placeholder={placeholder}
          style={styles.digits}
        />
      </Labelled>
    )
  }
  if (mode === 'receipt' || mode === 'bill') {
    return (
      <>
        <Labelled label={t('ocr.label_total')}>
          <MoneyInput value={reading.value} onChangeText={setValue} placeholder={placeholder} />
        </Labelled>
        {mode === 'receipt' && (
          <Labelled label={t('ocr.label_liters')}>
            <DecimalInput
              value={reading.liters}
              onChangeText={liters => onChange({liters})}
              placeholder={placeholder}
            />
          </Labelled>
        )}
      </>
    )
  }
  return CAVET_FIELDS.map(({field, labelKey, placeholderKey, capitals}) => (
    <TextField
      key={field}
      label={t(labelKey)}
      value={reading.cavet[field]}
      onChangeText={text => onChange({cavet: {...reading.cavet, [field]: text}})}
      placeholder={t(placeholderKey)}
      autoCapitalize={capitals ? 'characters' : 'sentences'}
    />
  ))
}

type CavetField = {
  field: keyof CavetFields
  labelKey: TextKey
  placeholderKey: TextKey
  capitals?: boolean
}

const CAVET_FIELDS: CavetField[] = [
  {
    field: 'bien_so',
    labelKey: 'ocr.label_plate',
    placeholderKey: 'ocr.placeholder_plate',
    capitals: true,
  },
  {field: 'make', labelKey: 'ocr.label_make', placeholderKey: 'ocr.placeholder_make'},
  {field: 'model', labelKey: 'ocr.label_model', placeholderKey: 'ocr.placeholder_model'},
  {field: 'mau', labelKey: 'ocr.label_color', placeholderKey: 'ocr.placeholder_color'},
  {
    field: 'engine_no',
    labelKey: 'ocr.label_engine',
    placeholderKey: 'ocr.placeholder_engine',
    capitals: true,
  },
  {
    field: 'vin',
    labelKey: 'ocr.label_vin',
    placeholderKey: 'ocr.placeholder_vin',
    capitals: true,
  },
]

const styles = StyleSheet.create({
  photo: {width: '100%', height: 160, borderRadius: radius.s},
  digits: {fontSize: 28, fontWeight: '700', textAlign: 'center'},
})
