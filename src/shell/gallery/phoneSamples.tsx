import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {maybeShowInterstitialAfterSave} from '@/components/ads/adMob'
import {NativeAdCard} from '@/components/ads/NativeAdCard'
import {Button} from '@/components/buttons/Button'
import {Labelled} from '@/components/form/Labelled'
import {MoneyInput} from '@/components/form/MoneyInput'
import {OdometerInput} from '@/components/form/OdometerInput'
import {TextField} from '@/components/form/TextField'
import {space} from '@/components/look'
import OcrCamera from '@/components/ocr/OcrCamera'
import type {OcrMode} from '@/components/ocr/reading'
import {Text} from '@/components/Text'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {build} from '@/platform/app'
import {EMPTY_CAVET_FIELDS} from '@/recognition/registration'
import {useUnitText} from '@/stores/region'
import {useSampleText} from './samples'

/** A form filled by camera and microphone. */
export function ReaderSamples() {
  const say = useSampleText()
  const inUnits = useUnitText()
  const [mode, setMode] = useState<OcrMode>('odo')
  const [open, setOpen] = useState(false)
  const [reading, setReading] = useState('')
  const [total, setTotal] = useState('')
  const [liters, setLiters] = useState('')
  const [papers, setPapers] = useState(EMPTY_CAVET_FIELDS)

  const into = (setText: (text: string) => void) => (heard: string) => {
    setText(heard)
    return heard
  }
  const photograph = (what: OcrMode) => () => {
    setMode(what)
    setOpen(true)
  }

  return (
    <>
      <View style={styles.row}>
        <Labelled label={say('vehicles.odo_current_label')} style={styles.wide}>
          <OdometerInput value={reading} onChangeText={setReading} />
        </Labelled>
        <VoiceButton label={say('odometer.voice_label')} onResult={into(setReading)} />
      </View>
      <Labelled label={inUnits(say('refuels.total_amount_label'))}>
        <MoneyInput value={total} onChangeText={setTotal} />
      </Labelled>
      <TextField label={inUnits(say('ocr.label_liters'))} value={liters} onChangeText={setLiters} />
      <View style={styles.row}>
        <VoiceButton
          text={say('services.voice_label')}
          hint={say('services.voice_hint')}
          onResult={into(setTotal)}
        />
      </View>
      <Button
        kind="secondary"
        icon="road"
        label={say('ocr.title_odo')}
        onPress={photograph('odo')}
      />
      <Button
        kind="secondary"
        icon="receipt"
        label={say('ocr.title_receipt')}
        onPress={photograph('receipt')}
      />
      <Button
        kind="secondary"
        icon="id-card"
        label={say('ocr.title_cavet')}
        onPress={photograph('cavet')}
      />
      <Text>{Object.values(papers).join(' ')}</Text>
      <OcrCamera
        visible={open}
        mode={mode}
        onClose={() => setOpen(false)}
        onResult={setReading}
        onReceiptResult={({tongTien, soLit}) => {
          setTotal(tongTien)
          setLiters(soLit)
        }}
        onCavetResult={setPapers}
      />
    </>
  )
}

// Without ids there would be nothing to see.
build.admob = {
  androidBannerAdUnitId: 'sample',
  androidNativeAdUnitId: 'sample',
  androidInterstitialAdUnitId: 'sample',
}

export function AdSamples() {
  const say = useSampleText()
  return (
    <>
      <AdMobBanner />
      <NativeAdCard />
      <Button label={say('common.save')} onPress={maybeShowInterstitialAfterSave} />
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'flex-end',
    gap: space.m,
  },
  wide: {flex: 1},
})
