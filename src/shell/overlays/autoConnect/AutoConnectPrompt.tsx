import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {keepAdsAway} from '@/components/ads/adMob'
import {Button} from '@/components/buttons/Button'
import {CloseButton} from '@/components/buttons/CloseButton'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Icon} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {app} from '@/platform/app'
import {type Pairing, setAutoConnect} from '@/services/obd/pairings'
import {useColors} from '@/stores/theme'
import {createAutoLink} from './autoLink'
import {DarkCard} from './DarkCard'

type Props = {pairing: Pairing; onEnd: Parameters<typeof createAutoLink>[1]}

/** Shows nothing until the adapter is in reach; then it links it in a few seconds, unless it is closed. */
export default function AutoConnectPrompt({pairing, onEnd}: Props) {
  const [link] = useState(() => createAutoLink(pairing, onEnd))
  const {phase} = useStore(link.store)
  const isShown = phase !== 'searching'

  useEffect(() => {
    link.start()
    return link.stop
  }, [link])

  useEffect(() => {
    if (!isShown) return
    keepAdsAway()
    return app.onBack(() => {
      link.close()
      return true
    })
  }, [isShown, link])

  if (!isShown) return null
  return phase === 'countdown' ? (
    <Countdown link={link} pairing={pairing} />
  ) : (
    <Connecting link={link} isCanceling={phase === 'canceling'} />
  )
}

type Link = {link: ReturnType<typeof createAutoLink>}

function Countdown({link, pairing: {vehicleId, vehicleName}}: Link & Pick<Props, 'pairing'>) {
  const t = useT()
  const {primary} = useColors()
  const {name, seconds} = useStore(link.store)

  const vehicle = vehicleName && t('obd.auto_connect_prompt_hint', {vehicle: vehicleName})

  function disable() {
    setAutoConnect(vehicleId, false).catch(() => {})
    link.close()
  }

  return (
    <DarkCard title={t('obd.auto_connect_prompt_title')} text={vehicle}>
      <Head icon="car" title={t('obd.auto_connect_prompt_title')} onClose={link.close} />
      {seconds !== null && (
        <>
          <Text color="#ffffff">{t('obd.auto_connect_prompt_body', {name, seconds})}</Text>
          <View style={styles.track}>
            <View style={[styles.bar, {width: `${20 * seconds}%`, backgroundColor: primary}]} />
          </View>
        </>
      )}
      {!!vehicle && (
        <Text kind="small" color="#cbd5e1">
          {vehicle}
        </Text>
      )}
      <Button label={t('obd.auto_connect_prompt_connect')} onPress={link.connectNow} />
      <LinkButton label={t('obd.auto_connect_prompt_disable')} onPress={disable} />
    </DarkCard>
  )
}

function Connecting({link, isCanceling}: Link & {isCanceling: boolean}) {
  const t = useT()
  const {name} = useStore(link.store)
  const title = t(
    isCanceling
      ? 'obd.auto_connect_prompt_canceling_title'
      : 'obd.auto_connect_prompt_connecting_title',
  )
  return (
    <DarkCard title={title}>
      <Head title={title} onClose={link.close} />
      <Text color="#ffffff">
        {t(
          isCanceling
            ? 'obd.auto_connect_prompt_canceling_body'
            : 'obd.auto_connect_prompt_connecting_body',
          {name},
        )}
      </Text>
      <Spinner aria-hidden color="#ffffff" />
      {isCanceling ? (
        <Button kind="secondary" label={t('common.close')} onPress={link.close} />
      ) : (
        <Button kind="danger" label={t('obd.auto_connect_prompt_cancel')} onPress={link.close} />
      )}
    </DarkCard>
  )
}

function Head({icon, title, onClose}: {icon?: 'car'; title: string; onClose(): void}) {
  return (
    <View style={styles.head}>
      <Icon name={icon ?? 'bluetooth-b'} size={20} color="#ffffff" />
      <Text role="heading" kind="heading" color="#ffffff" style={styles.title}>
        {title}
      </Text>
      <CloseButton of={title} color="#ffffff" onPress={onClose} />
    </View>
  )
}

const styles = StyleSheet.create({
  // The cross keeps its size for the thumb, and stands at the edge.
  head: {flexDirection: 'row', alignItems: 'center', gap: space.m, marginRight: -space.m},
  title: {flex: 1},
  track: {height: 4, borderRadius: 2, backgroundColor: '#334155'},
  bar: {height: 4, borderRadius: 2},
})
