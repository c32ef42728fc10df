import {useState} from 'react'
import type {PhoneOnDesk} from '../frame'
import {Action, Row, Section} from '../parts'

const MINUTES = [10, 60]

/** Background tasks, and the end and restart of the app. */
export function TasksSection({phone, restart}: {phone: PhoneOnDesk; restart: () => void}) {
  const {backgroundTasks} = phone
  const [outcome, setOutcome] = useState('')

  const runPeriodic = async () => {
    const failed = await backgroundTasks.runPeriodic()
    setOutcome(failed.length ? `Failed: ${failed.join(', ')}` : 'Done')
  }
  const kill = (stillRunning: boolean) => () => {
    backgroundTasks.kill({stillRunning})
    restart()
  }

  return (
    <Section title="Background">
      <Row label="Drive on">
        {MINUTES.map(minutes => (
          <Action
            key={minutes}
            label={`${minutes} min in ${minutes} s`}
            run={() => backgroundTasks.driveOn(minutes * 60)}
          />
        ))}
      </Row>
      <Row label="Periodic tasks">
        <Action label="Run now" run={runPeriodic} />
        <output>{outcome}</output>
      </Row>
      <Row label="Kill the app">
        <Action label="It records on" run={kill(true)} />
        <Action label="All ends" run={kill(false)} />
      </Row>
    </Section>
  )
}
