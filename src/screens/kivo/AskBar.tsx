import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Input} from '@/components/form/Input'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {RoundButton} from './RoundButton'
import type {Talk} from './useTalk'

type Props = {
  talk: Talk
  placeholder: string
  /** Stands before the field. */
  children?: ReactNode
}

/** Where a question is typed or spoken, below what went wrong with the voice. */
export function AskBar({talk, placeholder, children}: Props) {
  const t = useT()
  const isThinking = useKivoAgentStore(state => state.isThinking)
  const isListening = talk.voice.status === 'listening'
  const send = () => talk.ask(talk.text)
  return (
    <>
      {talk.voice.error && (
        <Text role="alert" kind="small" tone="error">
          {talk.voice.error}
        </Text>
      )}
      <View style={styles.bar}>
        {children}
        <Input
          multiline
          aria-label={placeholder}
          placeholder={placeholder}
          value={talk.text}
          onChangeText={talk.setText}
          readOnly={isThinking}
          returnKeyType="send"
          submitBehavior="submit"
          // Browsers know only this older form of `submitBehavior`.
          blurOnSubmit
          onSubmitEditing={send}
          style={styles.field}
        />
        <RoundButton
          icon="microphone"
          label={t(isListening ? 'voice.tap_to_stop' : 'voice.input_by_voice')}
          active={isListening && 'busy'}
          disabled={isThinking}
          onPress={talk.pressMicrophone}
        />
        <RoundButton
          icon="paper-plane"
          label={t('kivo.send_a11y')}
          disabled={isThinking || !talk.text.trim()}
          onPress={send}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center'},
  field: {flex: 1, minWidth: 0, minHeight: 50, maxHeight: 140, marginHorizontal: space.xs},
})
