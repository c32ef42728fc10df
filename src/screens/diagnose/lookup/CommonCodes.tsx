import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {DtcLookup} from '@/services/obd/troubleCodes'
import {CodeRow} from './CodeRow'
import {SeverityMark} from './severity'

export const COMMON_DTC_CODES = ['P0300', 'P0301', 'P0171', 'P0420', 'P0442', 'P0455'] as const

type Props = {lookup: DtcLookup | null; onPick(code: string): void}

/** The codes that most people look for, and what the marks of severity mean. */
export function CommonCodes({lookup, onPick}: Props) {
  const t = useT()
  return (
    <View style={styles.section}>
      <SectionTitle>{t('dtc.common_codes_title')}</SectionTitle>
      <View style={styles.legend}>
        {(['critical', 'warn', 'info'] as const).map(severity => (
          <View key={severity} style={styles.meaning}>
            <SeverityMark severity={severity} size={11} />
            <Text kind="small" tone="quiet">
              {t(`dtc.severity_${severity}`)}
            </Text>
          </View>
        ))}
      </View>
      <Card style={styles.rows}>
        {COMMON_DTC_CODES.map(code => (
          <CodeRow
            key={code}
            info={lookup?.lookupDtcOffline(code) ?? {code}}
            isUnread={!lookup}
            onPress={() => onPick(code)}
          />
        ))}
      </Card>
    </View>
  )
}

const styles = StyleSheet.create({
  section: {gap: space.s},
  legend: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.l, rowGap: space.xs},
  meaning: {flexDirection: 'row', alignItems: 'center', gap: 6},
  rows: {gap: space.xs, padding: space.xs},
})
