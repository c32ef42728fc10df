import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {PillButton} from '@/components/buttons/PillButton'
import {AidedRow} from '@/components/form/AidedRow'
import {typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {MoneyInput} from '@/components/form/MoneyInput'
import {MoneyQuickSuggest} from '@/components/form/MoneyQuickSuggest'
import {SetAsideNote} from '@/components/form/SetAsideNote'
import {space} from '@/components/look'
import OcrCamera from '@/components/ocr/OcrCamera'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {spokenMoney} from '@/recognition/spokenFields'
import {formatMoney} from '@/region'
import {useUnitT} from '@/stores/region'
import {takeReceipt} from './serviceDraft'
import {useReceiptReading} from './useReceiptReading'
import type {ServiceForm} from './useServiceForm'

type Props = {form: ServiceForm; placeholder: string}

/** What it cost: typed, spoken, or read off the receipt, here or by the server. */
export function CostField({form, placeholder}: Props) {
  const t = useUnitT()
  const {change, figures} = form
  const [isCameraOpen, openCamera] = useState(false)
  const reading = useReceiptReading(form)
  const readingLabel = t(
    reading.isReading ? 'services.receipt_ai_scanning' : 'services.receipt_ai_button',
  )
  const enter = (text: string) => change(({cost}) => ({cost: typed(cost, text)}))

  return (
    <>
      <Labelled name="chi_phi" label={t('services.cost_label')}>
        <AidedRow
          aids={
            <>
              <VoiceButton
                text={t('add_refuel.voice_short')}
                label={t('services.voice_label')}
                hint={t('services.voice_hint')}
                onResult={(_, transcript) => {
                  const amount = spokenMoney(transcript, form.region.currency)
                  if (amount) enter(amount)
                  return amount && formatMoney(Number(amount), undefined, form.region)
                }}
              />
              <PillButton
                icon="camera"
                label={t('services.scan_receipt')}
                text={t('add_refuel.scan_receipt_short')}
                onPress={() => openCamera(true)}
              />
            </>
          }
        >
          <MoneyInput placeholder={placeholder} value={figures.cost.text} onChangeText={enter} />
        </AidedRow>
        <MoneyQuickSuggest rawValue={figures.cost.text} onSelect={enter} />
        <SetAsideNote field={figures.cost} setAside={form.draft.setAside} />
        <View style={styles.server}>
          <PillButton
            icon="magic"
            label={readingLabel}
            text={readingLabel}
            busy={reading.isReading}
            onPress={reading.pick}
          />
        </View>
      </Labelled>
      <OcrCamera
        visible={isCameraOpen}
        mode="bill"
        onResult={enter}
        onReceiptResult={receipt => change(newest => takeReceipt(newest, receipt))}
        onClose={() => openCamera(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  server: {flexDirection: 'row', marginTop: space.xs},
})
