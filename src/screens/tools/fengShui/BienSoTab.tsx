import {StyleSheet} from 'react-native'
import {Card} from '@/components/cards/Card'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {EmptyHint} from './panels'
import type {Readings} from './readings'
import {type BienSoResult, bienSoPhongThuy, bienSoTheoCungPhi} from './rules'
import {localizeTerm} from './terms'

/** How a number plate suits its owner. */
export function BienSoTab({menh, cung, plate, typedPlate}: Readings) {
  const t = useT()
  if (!typedPlate) return <EmptyHint text={t('phong_thuy.plate_empty')} />
  if (!plate) return <InvalidPlate text={typedPlate} />
  if (!menh) return <EmptyHint text={t('phong_thuy.plate_need_year')} />
  const versus = {
    menh: t('phong_thuy.plate_vs_menh', {menh: localizeTerm(menh.menh, t)}),
    cung: cung && t('phong_thuy.plate_vs_cung', {cung: localizeTerm(cung.ten, t)}),
  }
  return (
    <>
      <BienSoResultCard
        label={`${t('phong_thuy.plate_by_menh')} · ${versus.menh}`}
        result={bienSoPhongThuy(plate, menh.menh)}
      />
      {cung ? (
        <BienSoResultCard
          label={`${t('phong_thuy.plate_by_cung_phi')} · ${versus.cung}`}
          result={bienSoTheoCungPhi(plate, cung.so)}
        />
      ) : (
        <NoteLine icon="arrow-up" text={t('phong_thuy.plate_need_gender')} />
      )}
    </>
  )
}

function InvalidPlate({text}: {text: string}) {
  const t = useT()
  const {error} = useColors()
  return (
    <Card style={{borderColor: error}}>
      <IconText tone="error" icon="exclamation-triangle">
        {t('phong_thuy.plate_invalid_format', {bien_so: text})}
      </IconText>
    </Card>
  )
}

const LOOKS = {
  tot: {icon: 'check-circle', tone: 'success'},
  xau: {icon: 'times-circle', tone: 'error'},
  binh_thuong: {icon: 'minus-circle', tone: 'quiet'},
} as const

function BienSoResultCard({label, result}: {label: string; result: BienSoResult}) {
  const t = useT()
  const {icon, tone} = LOOKS[result.ket_qua]
  const color = useTone(tone)
  const {so_bien_so, tong, so_rut_gon, ngu_hanh, danh_gia} = result
  return (
    <Card style={[styles.card, {borderColor: color}]}>
      <IconText bold tone={tone} icon={icon}>
        {label}
      </IconText>
      <Text kind="title">{so_bien_so}</Text>
      <Text tone="quiet">
        {t('phong_thuy.plate_total', {tong, rutgon: so_rut_gon})} ({t('phong_thuy.menh_label')}{' '}
        {localizeTerm(ngu_hanh, t)})
      </Text>
      <Text>{localizeTerm(danh_gia, t)}</Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.xs},
})
