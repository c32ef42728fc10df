import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import type {Tone} from '@/components/ink'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import {EmptyHint, Panel, Panels} from './panels'
import {GENDER_KEYS, type Readings} from './readings'
import {type HuongRow, huongTotXau} from './rules'
import {localizeTerm} from './terms'

/** The trigram of a driver, and which directions suit it. */
export function CungPhiTab({cung, gender}: Readings) {
  const t = useT()
  if (!cung || !gender) return <EmptyHint text={t('phong_thuy.cung_phi_empty')} />
  const say = (term: string) => localizeTerm(term, t)
  const {tot, xau} = huongTotXau(cung.so)
  return (
    <>
      <Card style={styles.card}>
        <Text tone="quiet">
          {t('phong_thuy.cung_phi_label')} · {t(GENDER_KEYS[gender])}
        </Text>
        <Text kind="title">
          {t('phong_thuy.cung_label')} {say(cung.ten)} ({say(cung.ngu_hanh)})
        </Text>
        <Text>
          {say(cung.nhom)} · {t('phong_thuy.base_direction')} {say(cung.huong)}
        </Text>
        <Text kind="small" tone="quiet">
          {t('phong_thuy.direction_hint')}
        </Text>
        <Panels>
          <Panel icon="check-circle" tone="success" title={t('phong_thuy.good_directions')}>
            <HuongList rows={tot} tone="success" />
          </Panel>
          <Panel icon="times-circle" tone="error" title={t('phong_thuy.bad_directions')}>
            <HuongList rows={xau} tone="error" />
          </Panel>
        </Panels>
      </Card>
      <NoteLine icon="compass" text={t('phong_thuy.parking_tip')} />
    </>
  )
}

function HuongList({rows, tone}: {rows: HuongRow[]; tone: Tone}) {
  const t = useT()
  return rows.map(({huong, ten_sao, muc}) => (
    <View key={huong}>
      <Text kind="small">
        <Span bold>{localizeTerm(huong, t)}</Span> ({localizeTerm(ten_sao, t)})
      </Text>
      <Text kind="caption" tone={tone}>
        {localizeTerm(muc, t)}
      </Text>
    </View>
  ))
}

const styles = StyleSheet.create({card: {gap: space.s}})
