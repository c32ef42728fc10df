import {type ReactNode, useEffect, useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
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

  const title = t('obd.auto_connect_prompt_title')
  const vehicle = vehicleName && t('obd.auto_connect_prompt_hint', {vehicle: vehicleName})

  function disable() {
    setAutoConnect(vehicleId, false).catch(() => {})
    link.close()
  }

  return (
    <Card
      icon="car"
      title={title}
      text={vehicle}
      onClose={link.close}
      buttons={
        <>
          <View style={styles.button}>
            <Button label={t('obd.auto_connect_prompt_connect')} onPress={link.connectNow} />
          </View>
          <View style={styles.button}>
            <LinkButton label={t('obd.auto_connect_prompt_disable')} onPress={disable} />
          </View>
        </>
      }
    >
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
    </Card>
  )
}

function Connecting({link, isCanceling}: Link & {isCanceling: boolean}) {
  const t = useT()
  const {name} = useStore(link.store)
  const [title, body, button] = isCanceling ? CANCELING : CONNECTING
  return (
    <Card
      icon="bluetooth-b"
      title={t(title)}
      onClose={link.close}
      buttons={
        <Button
          kind={isCanceling ? 'secondary' : 'danger'}
          label={t(button)}
          onPress={link.close}
          style={styles.button}
        />
      }
    >
      <Text color="#ffffff">{t(body, {name})}</Text>
      <Spinner aria-hidden color="#ffffff" />
    </Card>
  )
}

const CONNECTING = [
  'obd.auto_connect_prompt_connecting_title',
  'obd.auto_connect_prompt_connecting_body',
  'obd.auto_connect_prompt_cancel',
] as const
const CANCELING = [
  'obd.auto_connect_prompt_canceling_title',
  'obd.auto_connect_prompt_canceling_body',
  'common.close',
] as const

type CardProps = {
  icon: 'car' | 'bluetooth-b'
  title: string
  text?: string
  onClose(): void
  buttons: ReactNode
  children: ReactNode
}

/** On a phone that lies on its side the words scroll, while the cross and the buttons stay in sight. */
function Card({icon, title, text, onClose, buttons, children}: CardProps) {
  return (
    <DarkCard title={title} text={text}>
      <View style={styles.head}>
        <Icon name={icon} size={20} color="#ffffff" />
        <Text role="heading" kind="heading" color="#ffffff" style={styles.title}>
          {title}
        </Text>
        <CloseButton of={title} color="#ffffff" onPress={onClose} />
      </View>
      <ScrollView style={styles.words} contentContainerStyle={styles.lines}>
        {children}
      </ScrollView>
      <View style={styles.buttons}>{buttons}</View>
    </DarkCard>
  )
}

const styles = StyleSheet.create({
  // The cross keeps its size for the thumb, and stands at the edge.
  head: {flexDirection: 'row', alignItems: 'center', gap: space.m, marginRight: -space.m},
  title: {flex: 1},
  words: {flexGrow: 0},
  lines: {gap: space.m},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.m},
  // Side by side only on a phone that lies on its side.
  button: {flexGrow: 1, flexBasis: 200},
  track: {height: 4, borderRadius: 2, backgroundColor: '#334155'},
  bar: {height: 4, borderRadius: 2},
})
