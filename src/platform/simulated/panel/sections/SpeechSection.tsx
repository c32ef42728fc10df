import {useStore} from 'zustand'
import type {SimulatedSpeech} from '../../speech'
import {Action, Entry, Row, Section} from '../parts'

const sentences = ['năm trăm nghìn', 'hai mươi lăm phẩy ba lít', 'một trăm linh hai nghìn']
const errors = ['no-speech', 'network', 'not-allowed']

export function SpeechSection({speech}: {speech: SimulatedSpeech}) {
  const {listening} = useStore(speech.settings)
  return (
    <Section title="Speech">
      <Row label="Recogniser">
        <output>{listening ? 'Listening' : 'Silent'}</output>
      </Row>
      <Entry label="What you say" initial="đổ xăng hai trăm nghìn" action="Say" run={speech.say} />
      <Row label="Say">
        {sentences.map(sentence => (
          <Action key={sentence} label={sentence} run={() => speech.say(sentence)} />
        ))}
      </Row>
      <Row label="Fail with">
        {errors.map(error => (
          <Action key={error} label={error} run={() => speech.fail(error)} />
        ))}
      </Row>
    </Section>
  )
}
