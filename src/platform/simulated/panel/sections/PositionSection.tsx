import {useStore} from 'zustand'
import {DRIVERS, type DriverName} from '../../drive'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Entry, Row, Section} from '../parts'

const receptions = {good: 'Good', poor: 'Poor (120 m)', none: 'None'}
const switches = {on: 'On', off: 'Off'}
const paces = [1, 5, 20]
const drivers = Object.entries(DRIVERS) as [DriverName, {label: string}][]

export function PositionSection({phone}: {phone: PhoneOnDesk}) {
  const {location, drive, clock} = phone
  const {place, reception, servicesOn} = useStore(location.settings)

  const stayAt = (text: string) => {
    const [latitude = Number.NaN, longitude = Number.NaN] = text.split(',').map(Number)
    if (Number.isFinite(latitude) && Number.isFinite(longitude))
      location.settings.setState({place: {latitude, longitude}})
  }

  return (
    <Section title="Position">
      <Row label="Now">
        <output>{place ? 'At a fixed place' : 'On the drive'}</output>
        {place && <Action label="Drive" run={() => location.settings.setState({place: null})} />}
      </Row>
      <Entry
        label="Latitude, longitude"
        initial="10.7769, 106.7009"
        action="Stay here"
        run={stayAt}
      />
      <Choice
        label="Reception"
        value={reception}
        options={receptions}
        choose={value => location.settings.setState({reception: value})}
      />
      <Choice
        label="Location"
        value={servicesOn ? 'on' : 'off'}
        options={switches}
        choose={value => location.settings.setState({servicesOn: value === 'on'})}
      />
      <Row label="Drive">
        {paces.map(pace => (
          <Action key={pace} label={`${pace}×`} run={() => drive.setPace(pace)} />
        ))}
        <Action label="From the start" run={() => drive.restart()} />
      </Row>
      <Row label="Driver">
        {drivers.map(([name, {label}]) => (
          <Action key={name} label={label} run={() => drive.setDriver(name)} />
        ))}
      </Row>
      <Row label="Clock">
        <Action label="Right" run={clock.setRight} />
        <Action label="At night" run={clock.setToNight} />
      </Row>
    </Section>
  )
}
