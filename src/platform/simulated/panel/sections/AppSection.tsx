import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Row, Section} from '../parts'

const states = {active: 'In front', inactive: 'Covered', background: 'In the background'}

export function AppSection({phone, restart}: {phone: PhoneOnDesk; restart: () => void}) {
  const {state} = useStore(phone.app.settings)
  return (
    <Section title="App" open>
      <Choice label="State" value={state} options={states} choose={phone.app.setState} />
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
