import {Fragment} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Card} from '@/components/cards/Card'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {SectionTitle} from '@/components/page/SectionTitle'
import {TopBar} from '@/components/page/TopBar'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {Divider, IconLine} from '../IconLine'
import {WHATS_NEW} from './whatsNew'

export default function WhatsNewScreen() {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  return (
    <Page>
      <TopBar title={t('whats_new.title')} />
      <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
        <Text tone="quiet">{t('whats_new.subtitle')}</Text>
        {WHATS_NEW.map(({monthKey, items}) => (
          <View key={monthKey} style={styles.month}>
            <SectionTitle>{t(monthKey)}</SectionTitle>
            <Card style={styles.notes}>
              {items.map(({icon, key}, index) => (
                <Fragment key={key}>
                  {index > 0 && <Divider />}
                  <IconLine icon={icon} text={t(key)} />
                </Fragment>
              ))}
            </Card>
          </View>
        ))}
      </ScrollView>
    </Page>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.l},
  month: {gap: space.s},
  notes: {paddingVertical: space.xs},
})
