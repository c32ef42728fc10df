import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Row, Section} from '../parts'

const states = {active: 'In front', inactive: 'Covered', background: 'In the background'}
const ways = {upright: 'Upright', onSide: 'On its side'}
const readers = {off: 'Off', on: 'On'}
const letterSizes = {1: 'Usual', 1.5: 'Half larger', 2: 'Doubled'}

export function AppSection({phone, restart}: {phone: PhoneOnDesk; restart: () => void}) {
  const {state, letterSize} = useStore(phone.app.settings)
  const {isHeldOnSide, isLocked, lit} = useStore(phone.display.settings)
  const {isOn} = useStore(phone.screenReader.settings)
  return (
    <Section title="App" open>
      <Choice label="State" value={state} options={states} choose={phone.app.setState} />
      <Choice
        label="Letters"
        value={String(letterSize)}
        options={letterSizes}
        choose={size => phone.app.setLetterSize(Number(size))}
      />
      <Choice
        label="Screen reader"
        value={isOn ? 'on' : 'off'}
        options={readers}
        choose={choice => phone.screenReader.settings.setState({isOn: choice === 'on'})}
      />
      <Choice
        label="Held"
        value={isHeldOnSide ? 'onSide' : 'upright'}
        options={ways}
        choose={way => phone.display.settings.setState({isHeldOnSide: way === 'onSide'})}
      />
      <Row label="Screen">
        <output>
          {isLocked ? 'Locked on its side' : 'Turns with the phone'}
          {lit.length > 0 && ', stays lit'}
        </output>
      </Row>
      <Row label="Keys">
        <Action label="Back" run={phone.app.pressBack} />
        <Action label="Home" run={phone.pip.leaveApp} />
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
