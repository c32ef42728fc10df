import {useStore} from 'zustand'
import type {GuardedKind, SimulatedPermissions} from '../../permissions'
import {Choice, Section} from '../parts'

const replies = {
  allow: 'Allow at once',
  approximate: 'Allow only the approximate location',
  refuse: 'Refuse at once',
  refuseForGood: 'Refuse for good',
  ask: 'Ask on the phone',
}

const states = {
  unasked: 'Not asked yet',
  granted: 'Allowed',
  approximate: 'Only approximately',
  refused: 'Refused once',
  refusedForGood: 'Refused for good',
}

const {approximate: _, ...otherStates} = states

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
          options={kind === 'location' ? states : otherStates}
          choose={state => permissions.set(kind, state)}
        />
      ))}
    </Section>
  )
}
