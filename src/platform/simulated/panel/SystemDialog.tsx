import {type FormEvent, type KeyboardEvent, useEffect, useId, useRef} from 'react'
import {useStore} from 'zustand'
import {simulatedPhone} from '../phone'
import type {OpenQuestion} from '../system'
import {dialogStyle} from './styles'

/** A question of the phone itself, such as for a permission, drawn above the app. */
export function SystemDialog() {
  const question = useStore(simulatedPhone.system.open, ({questions}) => questions[0])
  return question ? <Question key={question.id} question={question} /> : null
}

function Question({question}: {question: OpenQuestion}) {
  const {title, message, choices, input, answer} = question
  const dialog = useRef<HTMLDialogElement>(null)
  const titleId = useId()
  useEffect(() => dialog.current?.showModal(), [])

  const closeOnEscape = (event: KeyboardEvent) => {
    event.stopPropagation()
    if (event.key === 'Escape') answer(null)
  }

  return (
    <dialog
      ref={dialog}
      className="system-dialog"
      aria-labelledby={titleId}
      onCancel={event => event.preventDefault()}
      onKeyUp={closeOnEscape}
    >
      <style>{dialogStyle}</style>
      <h2 id={titleId}>{title}</h2>
      {message && <p>{message}</p>}
      <div className="choices">
        {choices.map(({label, value, picture}) => (
          <button key={value} type="button" onClick={() => answer(value)}>
            {picture && <img src={picture} alt="" />}
            {label}
          </button>
        ))}
      </div>
      {input && <OwnValue input={input} answer={answer} />}
      <button type="button" className="quiet" onClick={() => answer(null)}>
        {choices.length || input ? 'Cancel' : 'Close'}
      </button>
    </dialog>
  )
}

type OwnValueProps = {
  input: NonNullable<OpenQuestion['input']>
  answer: OpenQuestion['answer']
}

function OwnValue({input, answer}: OwnValueProps) {
  const field = useRef<HTMLInputElement>(null)
  const submit = (event: FormEvent) => {
    event.preventDefault()
    const file = field.current?.files?.[0]
    answer(file ? URL.createObjectURL(file) : (field.current?.value ?? null))
  }
  return (
    <form onSubmit={submit}>
      <label>
        {input.label}
        <input
          ref={field}
          type={input.type}
          defaultValue={input.value}
          accept={input.type === 'file' ? 'image/*' : undefined}
          required
        />
      </label>
      <button type="submit">OK</button>
    </form>
  )
}
