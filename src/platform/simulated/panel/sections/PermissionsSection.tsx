import {useStore} from 'zustand'
import type {GuardedKind, SimulatedPermissions} from '../../permissions'
import {Choice, Section} from '../parts'

const replies = {
  allow: 'Allow at once',
  refuse: 'Refuse at once',
  refuseForGood: 'Refuse for good',
  ask: 'Ask on the phone',
}

const states = {
  unasked: 'Not asked yet',
  granted: 'Allowed',
  refused: 'Refused once',
  refusedForGood: 'Refused for good',
}

const names: Record<GuardedKind, string> = {
  location: 'Location',
  backgroundLocation: 'Background',
  camera: 'Camera',
  photos: 'Photos',
  microphone: 'Microphone',
  notifications: 'Notifications',
  bluetooth: 'Bluetooth',
}

export function PermissionsSection({permissions}: {permissions: SimulatedPermissions}) {
  const {held, reply} = useStore(permissions.settings)
  return (
    <Section title="Permissions">
      <Choice label="When asked" value={reply} options={replies} choose={permissions.reply} />
      {(Object.keys(names) as GuardedKind[]).map(kind => (
        <Choice
          key={kind}
          label={names[kind]}
          value={held[kind]}
          options={states}
          choose={state => permissions.set(kind, state)}
        />
      ))}
    </Section>
  )
}
