import {StyleSheet, View} from 'react-native'
import {useGround} from '@/components/ink'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useLang, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {type DtcInfo, getDtcDisplayTitle} from '@/services/obd/troubleCodes'
import {useColors} from '@/stores/theme'
import {SEVERITY_COLORS, SeverityMark} from './severity'

type Props = {
  info: Pick<DtcInfo, 'code' | 'severity' | 'title_vi' | 'title_en'>
  /** The tables of codes haven't loaded yet, so there is no title to show. */
  isUnread?: boolean
  onPress(): void
}

/** A code that can be looked up, with its name. */
export function CodeRow({info, isUnread, onPress}: Props) {
  const t = useT()
  const lang = useLang()
  const {border} = useColors()
  const ground = useGround()
  const {code, severity} = info
  const room = {flexBasis: NARROWEST * useLetterSize()}
  const color = severity ? SEVERITY_COLORS[severity] : border
  const title = isUnread ? '' : getDtcDisplayTitle(info, lang, t('dtc.title_unavailable'))
  const level = severity && t(`dtc.severity_${severity}`)
  return (
    <Touch
      label={[code, title, level].filter(Boolean).join(', ')}
      onPress={onPress}
      style={[
        styles.row,
        {borderLeftColor: color, backgroundColor: tintOn(ground, color, severity ? 0.08 : 0)},
      ]}
    >
      <View style={styles.mark}>{severity && <SeverityMark severity={severity} />}</View>
      <Text bold style={styles.code}>
        {code}
      </Text>
      <Text kind="small" numberOfLines={2} style={[styles.title, room]}>
        {title}
      </Text>
    </Touch>
  )
}

/** With less room than this, as with large letters, the title stands below its code. */
const NARROWEST = 100

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'flex-start',
    columnGap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
    borderLeftWidth: 4,
    borderRadius: radius.s,
  },
  mark: {minWidth: 15},
  code: {minWidth: 54},
  title: {flexGrow: 1, flexShrink: 1},
})
