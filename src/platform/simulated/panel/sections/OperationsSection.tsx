import {useEffect, useState} from 'react'
import type {Call, Operations} from '../../operations'
import {Action, Section} from '../parts'

const SHOWN = 30

export function OperationsSection({operations}: {operations: Operations}) {
  const [calls, setCalls] = useState<Call[]>([])
  useEffect(() => {
    // Reads the list twice a second. It may change much more often while an adapter is connected.
    const timer = setInterval(() => setCalls(operations.calls().slice(-SHOWN).reverse()), 500)
    return () => clearInterval(timer)
  }, [operations])
  return (
    <Section title="Last operations">
      <ol>
        {calls.map(({operation, args, at}, index) => (
          <li key={index}>
            <span title={new Date(at).toLocaleTimeString()}>
              {operation} {describe(operation, args)}
            </span>
            <Action
              label="Fail next"
              run={() => operations.fail(operation, {error: new Error('Simulated'), times: 1})}
            />
          </li>
        ))}
      </ol>
    </Section>
  )
}

/** Of stores only the key is shown, so that no secret appears. */
const describe = (operation: string, args: unknown[]): string =>
  operation.startsWith('stores.')
    ? String(args[0])
    : args.map(arg => String(typeof arg === 'object' ? JSON.stringify(arg) : arg)).join(' ')
