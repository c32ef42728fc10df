import {useEffect, useEffectEvent} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {CloseButton} from '@/components/buttons/CloseButton'
import {LinkButton} from '@/components/buttons/LinkButton'
import {BottomOverlay} from '@/components/dialogs/Overlay'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {FadeSlideIn} from '@/components/motion/FadeSlideIn'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {navigationRef} from '@/navigation/ref'
import {screenReader} from '@/platform/screenReader'
import {AskBar} from './AskBar'
import {KivoAvatar} from './KivoAvatar'
import {Listening, Thinking} from './ThinkingAndListening'
import {useInitKivoAgent} from './useInitKivoAgent'
import {useKivoSummary} from './useKivoSummary'
import {useMoodText} from './useMoodText'
import {type Talk, useTalk} from './useTalk'

type Props = {visible: boolean; onClose(): void; vehicleId: number}

/** Asks Kivo from any screen. It stays mounted, and listens by itself only when first opened. */
export function KivoQuickPopover({visible, onClose, vehicleId}: Props) {
  const t = useT()
  useInitKivoAgent()
  const talk = useTalk({readsAll: visible})
  const mustConfirm = useKivoAgentStore(state => state.pendingConfirmation !== null)

  const begin = useEffectEvent(() => {
    if (talk.voice.status === 'idle' && !useKivoAgentStore.getState().isThinking) talk.listen()
  })
  const leave = useEffectEvent(() => talk.leave())
  useEffect(() => {
    if (!visible) return
    let isOpen = true
    const listen = (isReaderOn: boolean) => {
      // The microphone would hear what that reads out.
      if (isOpen && !isReaderOn) begin()
    }
    screenReader.isOn().then(listen, () => listen(false))
    return () => {
      isOpen = false
      leave()
    }
  }, [visible])

  function openChat(): void {
    onClose()
    if (navigationRef.isReady()) navigationRef.navigate('KivoChat')
  }
  const handOver = useEffectEvent(openChat)
  useEffect(() => {
    if (visible && mustConfirm) handOver()
  }, [visible, mustConfirm])

  if (!visible) return null
  return (
    <BottomOverlay
      visible
      role="dialog"
      aria-label="Kivo"
      onClose={onClose}
      onTapBeside={onClose}
      style={styles.sheet}
    >
      <Top vehicleId={vehicleId} onClose={onClose} />
      <Content voice={talk.voice} />
      <AskBar talk={talk} placeholder={t('kivo.input_placeholder')} />
      <LinkButton
        onward
        icon="arrow-right"
        label={t('kivo.expand_conversation')}
        onPress={openChat}
      />
    </BottomOverlay>
  )
}

function Top({vehicleId, onClose}: Pick<Props, 'vehicleId' | 'onClose'>) {
  const quiet = useTone('quiet')
  const summary = useKivoSummary(vehicleId)
  const moodText = useMoodText(vehicleId, summary)
  return (
    <View style={styles.top}>
      <KivoAvatar mood={summary.mood} size={40} />
      <View accessible style={styles.name}>
        <Text kind="heading">Kivo</Text>
        <Text kind="small" tone="quiet">
          {moodText}
        </Text>
      </View>
      <CloseButton of="Kivo" color={quiet} onPress={onClose} />
    </View>
  )
}

/** What Kivo does or has last said. */
function Content({voice}: Pick<Talk, 'voice'>) {
  const t = useT()
  const isThinking = useKivoAgentStore(state => state.isThinking)
  const last = useKivoAgentStore(({uiMessages}) => uiMessages.at(-1))
  const isListening = voice.status === 'listening'
  const answer = last?.role === 'assistant' ? last : undefined
  const state = isThinking ? 'thinking' : isListening ? 'listening' : answer?.id
  return (
    <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
      <FadeSlideIn triggerKey={state} duration={200} distance={0}>
        {isThinking ? (
          <Thinking />
        ) : isListening ? (
          <Listening voice={voice} hint={t('kivo.listening')} />
        ) : (
          <Text>{answer?.text ?? t('kivo.prompt')}</Text>
        )}
      </FadeSlideIn>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: space.l, paddingTop: space.m, gap: space.s},
  top: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  name: {flex: 1},
  scroll: {flexGrow: 0},
  content: {minHeight: 64, justifyContent: 'center'},
})
