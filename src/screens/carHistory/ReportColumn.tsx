import type {ReactNode} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import type {StoredObdSession} from '@/api/obd'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {contentWide, space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {displayMoment} from '@/region/day'

/** One scrolling column of a report, with a disclaimer at its end. */
export function ReportColumn({hasAd, children}: {hasAd?: boolean; children: ReactNode}) {
  const {bottom} = useSafeAreaInsets()
  return (
    <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
      {children}
      <Disclaimer />
      {hasAd && <AdMobBanner />}
    </ScrollView>
  )
}

export function Disclaimer() {
  const t = useT()
  return (
    <Text kind="small" tone="quiet" style={styles.disclaimer}>
      {t('obd.report_disclaimer')}
    </Text>
  )
}

export const adapterOf = ({device_name}: StoredObdSession): string => device_name ?? 'OBD2'

/** When a session began, and with which adapter. */
export const SessionTime = ({session}: {session: StoredObdSession}) => (
  <Text tone="quiet">
    {displayMoment(session.connected_at)} · {adapterOf(session)}
  </Text>
)

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.l},
  disclaimer: {fontStyle: 'italic'},
})
