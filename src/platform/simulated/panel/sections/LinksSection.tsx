import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Entry, Row, Section} from '../parts'

export function LinksSection({phone}: {phone: PhoneOnDesk}) {
  const {links, notifications} = phone
  const {tray, badge} = useStore(notifications.settings)
  return (
    <Section title="Links and notifications">
      <Entry
        label="Link to open"
        initial="tarquel://autodrive"
        action="Open link"
        run={links.follow}
      />
      <Entry
        label="Page that the push opens"
        initial="/reminders"
        action="Send push"
        run={url => notifications.push({title: 'Reminder', body: `Opens ${url}`, data: {url}})}
      />
      <Row label="Sign-out">
        <Action
          label="Send push"
          run={() => notifications.push({title: '', body: '', data: {type: 'force_logout'}})}
        />
      </Row>
      <Row label="Tray">
        <output>
          {tray.length} shown, badge {badge}
        </output>
      </Row>
      {tray.map(entry => (
        <Row key={entry.id} label={entry.title}>
          <Action label={`Tap: ${entry.body}`} run={() => notifications.tap(entry)} />
        </Row>
      ))}
    </Section>
  )
}
