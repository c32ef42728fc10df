import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {IconButton} from '@/components/buttons/IconButton'
import {Chip} from '@/components/choices/Chip'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {tell} from '@/components/dialogs/dialogs'
import {Input} from '@/components/form/Input'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {FormPage} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {BienSoTab} from './BienSoTab'
import {CungPhiTab} from './CungPhiTab'
import {MenhTab} from './MenhTab'
import {GENDER_KEYS, readingsOf} from './readings'
import type {Gender} from './rules'
import {TuoiVatPhamTab} from './TuoiVatPhamTab'
import {YearInput} from './YearInput'

const TABS = [
  {id: 'menh', textKey: 'phong_thuy.tab_menh'},
  {id: 'cung-phi', textKey: 'phong_thuy.tab_cung_phi'},
  {id: 'bien-so', textKey: 'phong_thuy.tab_bien_so'},
  {id: 'tuoi-vat-pham', textKey: 'phong_thuy.tab_tuoi_vat_pham'},
] as const
type Tab = (typeof TABS)[number]['id']

/** What tradition says of a driver, a car's colour and its plate. Nothing of it leaves the screen. */
export default function PhongThuyScreen() {
  const t = useT()
  const quiet = useTone('quiet')
  const [tab, setTab] = useState<Tab>('menh')
  const [year, setYear] = useState('')
  const [gender, setGender] = useState<Gender>()
  const [plate, setPlate] = useState('')
  const [otherYear, setOtherYear] = useState('')
  const readings = readingsOf(year, plate, gender)

  return (
    <FormPage>
      <View style={styles.row}>
        <Text tone="quiet" style={styles.grows}>
          {t('phong_thuy.subtitle')}
        </Text>
        <IconButton
          icon="info-circle"
          label={t('phong_thuy.disclaimer')}
          color={quiet}
          onPress={() => tell('phong_thuy.title', 'phong_thuy.disclaimer')}
        />
      </View>
      <View style={styles.row}>
        <View style={styles.grows}>
          <YearInput
            label={t('phong_thuy.birth_year_placeholder')}
            value={year}
            onChangeText={setYear}
          />
        </View>
        <View style={styles.genders}>
          {(['nam', 'nu'] as const).map(one => (
            <Chip
              key={one}
              label={t(GENDER_KEYS[one])}
              selected={one === gender}
              onPress={() => setGender(one === gender ? undefined : one)}
            />
          ))}
        </View>
      </View>
      <Input
        aria-label={t('phong_thuy.plate_placeholder')}
        placeholder={t('phong_thuy.plate_placeholder')}
        autoCapitalize="characters"
        autoCorrect={false}
        maxLength={20}
        value={plate}
        onChangeText={setPlate}
      />
      <ChoiceChips<Tab>
        choices={TABS.map(({id, textKey}) => ({id, label: t(textKey)}))}
        selectedId={tab}
        onSelect={setTab}
      />
      {tab === 'menh' && <MenhTab {...readings} />}
      {tab === 'cung-phi' && <CungPhiTab {...readings} />}
      {tab === 'bien-so' && <BienSoTab {...readings} />}
      {tab === 'tuoi-vat-pham' && (
        <TuoiVatPhamTab {...readings} otherYear={otherYear} onOtherYear={setOtherYear} />
      )}
    </FormPage>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: space.s},
  grows: {flex: 1, minWidth: 130},
  genders: {flexDirection: 'row', gap: space.s},
})
