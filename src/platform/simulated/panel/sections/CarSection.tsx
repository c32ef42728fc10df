import {useState} from 'react'
import {useStore} from 'zustand'
import type {ServiceShape} from '@/platform/simulated/car/bluetoothServices'
import {
  CARS,
  type CarName,
  FAULTS,
  type FaultName,
  KEY_POSITIONS,
  TROUBLES,
  type TroubleName,
} from '../../car'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Entry, Row, Section} from '../parts'

const cars = Object.fromEntries(
  Object.entries(CARS).map(([name, {make, model}]) => [name, `${make} ${model} (${name})`]),
) as Record<CarName, string>

const states = {
  on: 'On',
  off: 'Off',
  resetting: 'Resetting',
  unauthorized: 'Unauthorized',
  unsupported: 'Unsupported',
  unknown: 'Unknown',
}

const shapes: Record<ServiceShape, string> = {
  usual: 'Usual',
  besideAnother: 'Beside a dead one',
  oneForBothWays: 'One for both ways',
  withoutResponse: 'Write without response',
  custom: 'Of its own',
  none: 'None',
}

const troubles = Object.fromEntries(
  Object.entries(TROUBLES).map(([name, {label}]) => [name, label]),
) as Record<TroubleName, string>

export function CarSection({phone: {car, bluetooth}}: {phone: PhoneOnDesk}) {
  const {name, key, trouble} = useStore(car.settings)
  const {state, shape} = useStore(bluetooth.settings)
  const [fault, setFault] = useState<FaultName>('noAnswer')

  return (
    <Section title="Car and adapter">
      <Choice label="Car" value={name} options={cars} choose={car.choose} />
      <Choice label="Key" value={key} options={KEY_POSITIONS} choose={car.turnKey} />
      <Row label="Engine">
        <Action label="Crank" run={car.crank} />
      </Row>
      <Entry
        label="Trouble codes"
        initial="P0301"
        action="Store"
        run={text => car.setCodes(...(text.toUpperCase().match(/[PCBU][\dA-F]{4}/g) ?? []))}
      />
      <Choice label="Trouble" value={trouble} options={troubles} choose={car.setTrouble} />
      <Choice label="Bluetooth" value={state} options={states} choose={bluetooth.setState} />
      <Choice label="Serial line" value={shape} options={shapes} choose={bluetooth.setShape} />
      <Row label="Adapter">
        <Action label="Cut power" run={() => car.setPower(false)} />
        <Action label="Power on" run={() => car.setPower(true)} />
        <Action label="Drop link" run={() => car.drop()} />
      </Row>
      <Choice label="Fault" value={fault} options={FAULTS} choose={setFault} />
      <Row label="Happens">
        <Action label="Once" run={() => car.faults.start(fault, {times: 1})} />
        <Action label="From now on" run={() => car.faults.start(fault)} />
        <Action label="No more" run={() => car.faults.end()} />
      </Row>
    </Section>
  )
}
