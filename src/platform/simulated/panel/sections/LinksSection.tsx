import {useStore} from 'zustand'
import type {PhoneOnDesk} from '../frame'
import {Action, Choice, Entry, Row, Section} from '../parts'

const nfcStates = {on: 'On', off: 'Off', missing: 'Not in this phone'}

export function LinksSection({phone}: {phone: PhoneOnDesk}) {
  const {links, notifications, network, nfc} = phone
  const {tray, badge} = useStore(notifications.settings)
  const {state, tag} = useStore(nfc.settings)
  return (
    <Section title="Links and notifications">
      <Entry
        label="Link to open"
        initial="tarquel://autodrive"
        action="Open link"
        run={links.follow}
      />
      <Choice label="NFC" value={state} options={nfcStates} choose={nfc.setState} />
      <Row label={`Tag: ${tag ?? 'blank'}`}>
        {tag && <Action label="Hold to phone" run={() => links.follow(tag)} />}
      </Row>
      <Entry
        label="Page that the push opens"
        initial="/reminders"
        action="Send push"
        run={url => notifications.push({title: 'Reminder', body: `Opens ${url}`, data: {url}})}
      />
      <Row label="Sign-out">
        <Action
          label="Send push"
          run={() => {
            network.answerNext({status: 401})
            notifications.push({title: '', body: '', data: {type: 'force_logout'}})
          }}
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
