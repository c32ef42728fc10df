import {useStore} from 'zustand'
import type {NextAnswer, SimulatedNetwork} from '../../network'
import {Action, Choice, Row, Section} from '../parts'

const reachabilities = {online: 'Online', offline: 'Offline', unknown: 'Internet unknown'}

const answers: {label: string; answer: NextAnswer}[] = [
  {label: '401', answer: {status: 401}},
  {label: '422', answer: {status: 422}},
  {label: '426', answer: {status: 426}},
  {label: '500', answer: {status: 500}},
  {label: 'Lost', answer: 'lost'},
]

const nameOf = (answer: NextAnswer) => (answer === 'lost' ? 'lost' : String(answer.status))

export function NetworkSection({network}: {network: SimulatedNetwork}) {
  const {reachability, nextAnswers} = useStore(network.settings)
  return (
    <Section title="Network" open>
      <Choice
        label="Connection"
        value={reachability}
        options={reachabilities}
        choose={network.setReachability}
      />
      <Row label="Next answer">
        {answers.map(({label, answer}) => (
          <Action key={label} label={label} run={() => network.answerNext(answer)} />
        ))}
      </Row>
      {nextAnswers.length > 0 && (
        <Row label="Waiting">
          <output>{nextAnswers.map(nameOf).join(', ')}</output>
          <Action label="Clear" run={() => network.settings.setState({nextAnswers: []})} />
        </Row>
      )}
    </Section>
  )
}
