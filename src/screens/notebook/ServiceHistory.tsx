import {useNavigation} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {ServiceRecord} from '@/api/services'
import {Button} from '@/components/buttons/Button'
import {IconText} from '@/components/icons/IconText'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {ServiceCard} from '../services/ServiceCard'

const FIRST = 5
/** So many more are drawn at a time. */
const MORE = 50

export function ServiceHistory({services}: {services: readonly ServiceRecord[]}) {
  const t = useT()
  const primary = useTone('primary')
  const navigation = useNavigation()
  const [count, setCount] = useState(FIRST)
  const open = useCallback(
    (serviceId: number) => navigation.navigate('EditService', {serviceId}),
    [navigation],
  )
  const further = Math.min(services.length - count, MORE)
  return (
    <View style={styles.history}>
      <IconText role="heading" kind="heading" icon="wrench" iconColor={primary}>
        {t('dossier.service_history_title')}
      </IconText>
      {!services.length && <Text tone="quiet">{t('dossier.service_history_empty')}</Text>}
      {services.slice(0, count).map(service => (
        <ServiceCard key={service.id} item={service} onPress={open} />
      ))}
      {further > 0 && (
        <Button
          kind="secondary"
          label={t('dossier.service_history_show_more', {n: further})}
          onPress={() => setCount(count + further)}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  history: {gap: space.m},
})
