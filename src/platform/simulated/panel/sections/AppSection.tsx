import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Row, Section} from '../parts'

const states = {active: 'In front', inactive: 'Covered', background: 'In the background'}
const letterSizes = {1: 'Usual', 1.5: 'Half larger', 2: 'Doubled'}

export function AppSection({phone, restart}: {phone: PhoneOnDesk; restart: () => void}) {
  const {state, letterSize} = useStore(phone.app.settings)
  return (
    <Section title="App" open>
      <Choice label="State" value={state} options={states} choose={phone.app.setState} />
      <Choice
        label="Letters"
        value={String(letterSize)}
        options={letterSizes}
        choose={size => phone.app.setLetterSize(Number(size))}
      />
      <Row label="Keys">
        <Action label="Back" run={phone.app.pressBack} />
        <Action label="Restart" run={restart} />
      </Row>
      {phone.controls.length > 0 && (
        <Row label="Actions">
          {phone.controls.map(({label, run}) => (
            <Action key={label} label={label} run={run} />
          ))}
        </Row>
      )}
    </Section>
  )
}
