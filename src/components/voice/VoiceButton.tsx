import {useEffect, useEffectEvent} from 'react'
import {StyleSheet} from 'react-native'
import {useLang, useT} from '@/i18n'
import {PillButton} from '../buttons/PillButton'
import {useFormToast} from '../form/toast'
import {ListeningSheet} from './ListeningSheet'
import {Pulse} from './Pulse'
import {useVoiceInput} from './useVoiceInput'

type Props = {
  label?: string
  /** An example of what to say. */
  hint?: string
  /**
   * Fills in what was heard, and answers with it for the user to check: "Total: 70.000đ". An empty text says that
   * it wasn't understood. `parsed` is the number in it, or empty.
   */
  onResult(parsed: string, raw: string): string
  /** Stands on the button, which is round without it, and in a language that it doesn't understand. */
  text?: string
}

/**
 * For numbers, which are understood in Vietnamese only: in other languages the button says so. The form's toast
 * tells what became of the words.
 */
export function VoiceButton({label, text, hint, onResult}: Props) {
  const t = useT()
  const lang = useLang()
  const voice = useVoiceInput()
  const tell = useFormToast()
  const listening = voice.status === 'listening'

  const tellError = useEffectEvent((text: string) => tell({type: 'error', text}))
  useEffect(() => {
    if (voice.error) tellError(voice.error)
  }, [voice.error])

  function press() {
    if (listening) {
      voice.stop()
      return
    }
    voice.listen((parsed, raw) => {
      const value = onResult(parsed, raw)
      const said = shortened(raw)
      if (value) tell({type: 'success', text: t('voice.filled', {said, value})})
      else if (said) tell({type: 'error', text: t('voice.not_understood', {said})})
    })
  }

  return (
    <>
      <Pulse still={!listening} style={styles.pill}>
        <PillButton
          icon={listening ? 'stop' : 'microphone'}
          label={t('voice.in_vietnamese', {text: label ?? t('voice.input_by_voice')})}
          text={lang === 'vi' ? text : undefined}
          active={listening}
          onPress={press}
        />
      </Pulse>
      <ListeningSheet visible={listening} hint={hint} onStop={voice.stop} />
    </>
  )
}

const LONGEST_HEARD = 40

const shortened = (text: string): string =>
  text.length > LONGEST_HEARD ? `${text.slice(0, LONGEST_HEARD)}…` : text

const styles = StyleSheet.create({pill: {flexShrink: 1, maxWidth: '100%'}})
