import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Labelled} from '@/components/form/Labelled'
import {TapField} from '@/components/form/TapField'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useLang, useT} from '@/i18n'
import {type CountryOption, countryName, currencyLabel, detectedHint} from '@/region'
import {CountrySheet} from './CountrySheet'
import {Flag} from './Flag'

type Props = {
  value: string
  onChange(code: string): void
  picker: readonly CountryOption[]
  currencySymbols: Readonly<Record<string, string>>
  /** Where the user seems to be; offered when it isn't the chosen one. */
  detected?: string | null
}

export function CountryField(props: Props) {
  const {value, onChange, picker, currencySymbols, detected} = props
  const t = useT()
  const lang = useLang()
  const [open, setOpen] = useState(false)
  const chosen = picker.find(({code}) => code === value)
  const name = countryName(chosen, lang)

  return (
    <View>
      <Labelled required name="country_code" label={t('vehicle_country.label')}>
        <TapField text={name || value} onPress={() => setOpen(true)}>
          {chosen ? (
            <>
              <Flag code={chosen.code} />
              <Text style={styles.name}>{name}</Text>
              <Text kind="small" tone="quiet">
                {currencyLabel(chosen.currency, currencySymbols)}
              </Text>
            </>
          ) : (
            <Text tone="quiet" style={styles.name}>
              {value}
            </Text>
          )}
        </TapField>
      </Labelled>
      <DetectedHint country={detectedHint(picker, detected, value)} onChoose={onChange} />
      <CountrySheet
        visible={open}
        onClose={() => setOpen(false)}
        value={value}
        onChange={onChange}
        picker={picker}
        currencySymbols={currencySymbols}
      />
    </View>
  )
}

type HintProps = {country: CountryOption | null; onChoose(code: string): void}

function DetectedHint({country: detected, onChoose}: HintProps) {
  const t = useT()
  const country = countryName(detected, useLang())
  if (!detected) return null
  return (
    <View style={styles.hint}>
      <Text tone="quiet">{t('vehicle_country.detected_hint', {country})}</Text>
      <LinkButton
        onward
        label={t('vehicle_country.detected_choose', {country})}
        onPress={() => onChoose(detected.code)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  name: {flex: 1},
  hint: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.m},
})
