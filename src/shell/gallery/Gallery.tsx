import {type ReactNode, useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {Chip, ChipRow} from '@/components/choices/Chip'
import {formWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {LANG_CODE, LANG_CYCLE, useI18nStore} from '@/i18n'
import {DEFAULT_REGION, setRegionProfile} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors, useThemeStore} from '@/stores/theme'
import {indianRegion, usRegion} from '../../../test/regions'
import {QuestionHost} from '../overlays/QuestionHost'
import {ChartSamples} from './chartSamples'
import {ButtonSamples, CardSamples, ListSamples, ViewSamples} from './chromeSamples'
import {FieldSamples} from './fieldSamples'
import {MapSamples} from './mapSamples'
import {AdSamples, ReaderSamples} from './phoneSamples'
import {FigureSamples, RecordSamples} from './recordSamples'
import {type Length, LengthContext} from './samples'

const THEMES = ['dark', 'light'] as const
const REGIONS = [DEFAULT_REGION, usRegion, indianRegion]
const LENGTHS: readonly Length[] = ['usual', 'long', 'none']

/** Every shared widget on one page, for whoever works on them: open the app with "?gallery". */
export default function Gallery() {
  const [length, setLength] = useState<Length>('usual')
  return (
    <SafeAreaProvider>
      <Page>
        <Switches length={length} onLength={setLength} />
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
          <LengthContext value={length}>
            <Section title="Fields">
              <FieldSamples />
            </Section>
            <Section title="Camera and speech">
              <ReaderSamples />
            </Section>
            <Section title="Buttons and chips">
              <ButtonSamples />
            </Section>
            <Section title="Trends">
              <ChartSamples />
            </Section>
            <Section title="Maps">
              <MapSamples />
            </Section>
            <Section title="Cards">
              <CardSamples />
            </Section>
            <Section title="Figures and notices">
              <FigureSamples />
            </Section>
            <Section title="Lists">
              <ListSamples />
              <RecordSamples />
            </Section>
            <Section title="Nothing to show">
              <ViewSamples />
            </Section>
            <Section title="Ads">
              <AdSamples />
            </Section>
          </LengthContext>
        </ScrollView>
      </Page>
      <QuestionHost />
    </SafeAreaProvider>
  )
}

type SwitchesProps = {length: Length; onLength(length: Length): void}

function Switches({length, onLength}: SwitchesProps) {
  const {surface, border} = useColors()
  const {mode, setMode} = useThemeStore()
  const {lang, setLang} = useI18nStore()
  const region = useRegion()
  return (
    <View style={[styles.switches, {backgroundColor: surface, borderBottomColor: border}]}>
      <ChipRow>
        {THEMES.map(theme => (
          <Chip
            key={theme}
            small
            label={theme}
            selected={theme === mode}
            onPress={() => setMode(theme)}
          />
        ))}
        {LANG_CYCLE.map(other => (
          <Chip
            key={other}
            small
            label={LANG_CODE[other]}
            selected={other === lang}
            onPress={() => setLang(other)}
          />
        ))}
      </ChipRow>
      <ChipRow>
        {REGIONS.map(other => (
          <Chip
            key={other.country}
            small
            label={other.currency}
            selected={other.country === region.country}
            onPress={() => setRegionProfile(other)}
          />
        ))}
        {LENGTHS.map(other => (
          <Chip
            key={other}
            small
            label={`${other} texts`}
            selected={other === length}
            onPress={() => onLength(other)}
          />
        ))}
      </ChipRow>
    </View>
  )
}

function Section({title, children}: {title: string; children: ReactNode}) {
  return (
    <View style={styles.section}>
      <Text role="heading" kind="title">
        {title}
      </Text>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  switches: {paddingHorizontal: space.l, borderBottomWidth: 1},
  column: {...formWide, padding: space.l, gap: space.xxl},
  section: {gap: space.l},
})
