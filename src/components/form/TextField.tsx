import {Input, type InputProps} from './Input'
import {Labelled} from './Labelled'

type Props = InputProps & {
  label: string
  required?: boolean
  name?: string
  error?: string
  hint?: string | null
}

export const TextField = ({label, name, required, error, hint, ...input}: Props) => (
  <Labelled label={label} name={name} required={required} error={error} hint={hint}>
    <Input {...input} />
  </Labelled>
)
