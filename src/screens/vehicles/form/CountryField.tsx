import {useState} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import {Labelled} from '@/components/form/Labelled'
import {TapField} from '@/components/form/TapField'
import {useInk} from '@/components/ink'
import {space, TOUCH, type} from '@/components/look'
import {useLang, useT} from '@/i18n'
import {type CountryOption, countryName, currencyLabel, detectedHint} from '@/region'
import {useColors} from '@/stores/theme'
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
  const {text, textSecondary} = useColors()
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
              <Text style={[styles.name, {color: text}]}>{name}</Text>
              <Text style={[type.small, {color: textSecondary}]}>
                {currencyLabel(chosen.currency, currencySymbols)}
              </Text>
            </>
          ) : (
            <Text style={[styles.name, {color: textSecondary}]}>{value}</Text>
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
  const {textSecondary, primary} = useInk()
  const country = countryName(detected, useLang())
  if (!detected) return null
  return (
    <View style={styles.hint}>
      <Text style={[styles.hintText, {color: textSecondary}]}>
        {t('vehicle_country.detected_hint', {country})}
      </Text>
      <Pressable role="button" onPress={() => onChoose(detected.code)} style={styles.link}>
        <Text style={[styles.linkText, {color: primary}]}>
          {t('vehicle_country.detected_choose', {country})}
        </Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  name: {flex: 1, fontSize: 16, lineHeight: 24},
  hint: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  hintText: {...type.small, flex: 1},
  link: {minHeight: TOUCH, maxWidth: '50%', justifyContent: 'center'},
  linkText: {...type.small, fontWeight: '600'},
})
