import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {Live} from '@/components/aloud/Live'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useKivoAgentStore} from '@/kivo/store'
import {useColors} from '@/stores/theme'
import {describeProgressStage} from './progress'
import type {Talk} from './useTalk'
import {VoiceWaveform} from './VoiceWaveform'

/** What Kivo is doing for the answer. */
export function Thinking() {
  const text = useKivoAgentStore(({progressStage}) => describeProgressStage(progressStage))
  return (
    <Line mark={<Spinner />}>
      <Text kind="small" tone="quiet" style={styles.words}>
        {text}
      </Text>
    </Line>
  )
}

/** What has been heard so far. */
export function Listening({voice, hint}: {voice: Talk['voice']; hint: string}) {
  const {error} = useColors()
  return (
    <Line mark={<VoiceWaveform volume={voice.volume} color={error} />}>
      <Text numberOfLines={2} style={styles.words}>
        {voice.interimTranscript || hint}
      </Text>
    </Line>
  )
}

const Line = ({mark, children}: {mark: ReactNode; children: ReactNode}) => (
  <Live role="status" aria-live="polite" style={styles.line}>
    {mark}
    {children}
  </Live>
)

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: space.m, minHeight: 28},
  words: {flex: 1},
})
