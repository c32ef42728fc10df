import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Entry, Row, Section} from '../parts'

const sentences = ['năm trăm nghìn', 'hai mươi lăm phẩy ba lít', 'một trăm linh hai nghìn']
const errors = ['no-speech', 'network', 'not-allowed']

export function SpeechSection({phone: {speech, runtime}}: {phone: PhoneOnDesk}) {
  const {listening} = useStore(speech.settings)
  const {speaking, said} = useStore(speech.voice)
  const {lowered} = useStore(runtime.sound)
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
      <Row label="Voice">
        <output>{speaking ? 'Speaking' : 'Silent'}</output>
      </Row>
      <Row label="Other apps">
        <output>{lowered ? 'Lowered' : 'As loud as ever'}</output>
      </Row>
      <ol reversed aria-label="What the app said">
        {said.toReversed().map(({text, language, at}) => (
          <li key={`${at} ${text}`}>
            {new Date(at).toLocaleTimeString('en-GB')} <q lang={language}>{text}</q>
          </li>
        ))}
      </ol>
    </Section>
  )
}
