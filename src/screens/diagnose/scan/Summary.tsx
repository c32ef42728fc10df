import {StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {IconText} from '@/components/icons/IconText'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useColors} from '@/stores/theme'
import type {DtcState} from '../cards/useDtcState'
import {STATUS_LOOKS} from './looks'
import {judge} from './verdict'

/** The whole scan in a word, and what to do about it. */
export function Summary({codes}: {codes: DtcState}) {
  const t = useT()
  const {surface} = useColors()
  const regular = useLiveValues(state => state.regular)
  const findings = useLiveValues(state => state.findings)
  const {overall, advice, warnings} = judge({regular, findings}, codes, t)
  const {color, icon} = STATUS_LOOKS[overall]
  return (
    <Ground color={tintOn(surface, color, 0.1)} style={[styles.box, {borderColor: color}]}>
      <IconText kind="heading" color={color} icon={icon}>
        {t(`obd.sys_status_${overall}`)}
      </IconText>
      <Text>{advice}</Text>
      {(!codes.isUnread || codes.confirmed.length > 0) && (
        <Text kind="small" tone="quiet">
          {t('obd.summary_counts', {dtc: codes.confirmed.length, warn: warnings})}
        </Text>
      )}
    </Ground>
  )
}

const styles = StyleSheet.create({
  box: {gap: space.s, padding: space.l, borderWidth: 1, borderRadius: radius.m},
})
