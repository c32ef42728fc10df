import {type FormEvent, type ReactNode, useRef} from 'react'

type SectionProps = {title: string; open?: boolean; children: ReactNode}

export const Section = ({title, open, children}: SectionProps) => (
  <details open={open}>
    <summary>{title}</summary>
    {children}
  </details>
)

export const Row = ({label, children}: {label: string; children: ReactNode}) => (
  <div className="row">
    <span>{label}</span>
    {children}
  </div>
)

export const Action = ({label, run}: {label: string; run: () => void}) => (
  <button type="button" onClick={run}>
    {label}
  </button>
)

type ChoiceProps<Value extends string> = {
  label: string
  value: Value
  /** Labels of the values that can be chosen here. */
  options: Partial<Record<Value, string>>
  choose: (value: Value) => void
}

export function Choice<Value extends string>({label, value, options, choose}: ChoiceProps<Value>) {
  return (
    <label className="row">
      <span>{label}</span>
      <select value={value} onChange={event => choose(event.target.value as Value)}>
        {Object.entries<string | undefined>(options).map(([option, text]) => (
          <option key={option} value={option}>
            {text}
          </option>
        ))}
      </select>
    </label>
  )
}

type EntryProps = {label: string; initial: string; action: string; run: (text: string) => void}

export function Entry({label, initial, action, run}: EntryProps) {
  const field = useRef<HTMLInputElement>(null)
  const submit = (event: FormEvent) => {
    event.preventDefault()
    run(field.current?.value ?? '')
  }
  return (
    <form className="row" onSubmit={submit}>
      <input ref={field} aria-label={label} defaultValue={initial} />
      <button type="submit">{action}</button>
    </form>
  )
}
