import {Input, type InputProps} from './Input'
import {Labelled} from './Labelled'

type Props = InputProps & {
  label: string
  required?: boolean
  error?: string | null
  hint?: string | null
}

export const TextField = ({label, required, error, hint, ...input}: Props) => (
  <Labelled label={label} required={required} error={error} hint={hint}>
    <Input {...input} />
  </Labelled>
)
