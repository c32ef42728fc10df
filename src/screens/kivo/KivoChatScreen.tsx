import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {isElectric} from '@/api/vehicleFacts'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Chip, ChipRow} from '@/components/choices/Chip'
import {formWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {type TextKey, useT} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {AboveKeyboard} from '@/platform/keyboard'
import {useActiveVehicle} from '@/stores/region'
import {AskBar} from './AskBar'
import {ConfirmationSheet} from './ConfirmationSheet'
import {Messages} from './Messages'
import {RoundButton} from './RoundButton'
import {Listening, Thinking} from './ThinkingAndListening'
import {useInitKivoAgent} from './useInitKivoAgent'
import {useTalk} from './useTalk'

const suggestionsFor = (isCharged: boolean): readonly TextKey[] => [
  'kivo.suggestion.health',
  isCharged ? 'kivo.suggestion.charging_cost' : 'kivo.suggestion.fuel_cost',
  'kivo.suggestion.reminders',
  'kivo.suggestion.trips',
  'kivo.suggestion.odometer',
]

/** The whole conversation with Kivo. It stays where it is when the screen is left. */
export function KivoChatScreen() {
  const {bottom} = useSafeAreaInsets()
  useInitKivoAgent()
  return (
    <Page>
      <View style={[styles.fill, {paddingBottom: bottom}]}>
        <AboveKeyboard style={styles.fill}>
          <Messages />
          <Asking />
        </AboveKeyboard>
      </View>
      <ConfirmationSheet />
    </Page>
  )
}

/** The part below the conversation. It is drawn at each change of the voice, and the conversation isn't. */
function Asking() {
  const t = useT()
  const isCharged = isElectric(useActiveVehicle())
  const isThinking = useKivoAgentStore(state => state.isThinking)
  const [suggests, setSuggests] = useState(isNewConversation)
  const talk = useTalk({readsAll: false})
  const {voice} = talk
  return (
    <View style={styles.asking}>
      {suggests && !isThinking && (
        <ChipRow toEdge>
          {suggestionsFor(isCharged).map(key => (
            <Chip
              wraps
              key={key}
              label={t(key)}
              onPress={() => {
                setSuggests(false)
                talk.ask(t(key))
              }}
            />
          ))}
        </ChipRow>
      )}
      {isThinking && <Thinking />}
      {voice.status === 'listening' && (
        <Listening voice={voice} hint={t('kivo.listening_auto_send')} />
      )}
      {talk.isSpeaking && (
        <LinkButton onward icon="volume-up" label={t('kivo.speaking')} onPress={talk.hush} />
      )}
      <AskBar talk={talk} placeholder={t('kivo.chat_placeholder')}>
        <RoundButton
          icon="lightbulb"
          label={t('kivo.suggestions_a11y')}
          active={suggests && 'chosen'}
          onPress={() => setSuggests(!suggests)}
        />
      </AskBar>
    </View>
  )
}

/** Nothing was said yet but the greeting. */
const isNewConversation = () => useKivoAgentStore.getState().uiMessages.length <= 1

const styles = StyleSheet.create({
  fill: {flex: 1},
  asking: {...formWide, paddingHorizontal: space.l, paddingVertical: space.s, gap: space.s},
})
