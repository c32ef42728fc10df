import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {Text} from '@/components/Text'
import {CHI_EMOJI, type Colour, MAU_SWATCH} from '@/data/fengShui'
import {useLang, useT} from '@/i18n'
import {EmptyHint, Panel, Panels, Term} from './panels'
import type {Readings} from './readings'
import {localizeCanChi, localizeTerm} from './terms'

/** The element of a birth year, and the colours of a car that suit it. */
export function MenhTab({menh, gender}: Readings) {
  const t = useT()
  const lang = useLang()
  if (!menh) return <EmptyHint text={t('phong_thuy.menh_empty')} />
  const element = localizeTerm(menh.menh, t)
  return (
    <>
      <Card style={styles.card}>
        <Text tone="quiet">
          {t('phong_thuy.year_label')} {menh.nam_sinh} · {localizeCanChi(menh.can_chi, t)}{' '}
          {CHI_EMOJI[menh.chi]}
        </Text>
        <Text kind="title">
          {t('phong_thuy.menh_label')} {element}
        </Text>
        <Text tone="quiet">
          {lang === 'vi' ? menh.nap_am : t('phong_thuy.nap_am_generic', {element})}
        </Text>
        <Panels>
          <Panel icon="check-circle" tone="success" title={t('phong_thuy.color_hop')}>
            {menh.mau_hop.map(colour => (
              <ColorChip key={colour} colour={colour} />
            ))}
          </Panel>
          <Panel icon="times-circle" tone="error" title={t('phong_thuy.color_ky')}>
            {menh.mau_ky.map(colour => (
              <ColorChip key={colour} colour={colour} />
            ))}
          </Panel>
        </Panels>
      </Card>
      {!gender && <NoteLine icon="arrow-up" text={t('phong_thuy.menh_gender_hint')} />}
    </>
  )
}

function ColorChip({colour}: {colour: Colour}) {
  // The frame shows white on white and black on black.
  const look = {backgroundColor: MAU_SWATCH[colour], borderColor: useTone('quiet')}
  return <Term term={colour} mark={<View style={[styles.swatch, look]} />} />
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  swatch: {width: 16, height: 16, borderWidth: 1, borderRadius: 8},
})
