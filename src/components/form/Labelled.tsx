import {createContext, type ReactNode, useContext, useId, useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {space} from '../look'
import {Span, Text} from '../Text'
import {useLabelHeight} from './FieldRow'
import {type FieldErrors, useFieldErrors} from './fieldErrors'
import {useFieldPlace} from './useFieldPlaces'

type Props = {
  label: string
  /** The server's name for the field. Where the server refused its value, the reason stands under it. */
  name?: string
  required?: boolean
  /** Goes to the top of its form once it is typed in, so that what follows from it is seen. */
  leads?: boolean
  /** What the form itself finds wrong. Shown instead of the hint. */
  error?: string
  hint?: string | null
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

type Label = {
  id: string
  text: string
  error?: string
  noteId: string
  /** The refused save that the error comes from, if it does. */
  refusal?: FieldErrors
  /** To be called when the value changes: the server's refusal was about the old one. */
  onEdit(): void
}

const LabelContext = createContext<Label | undefined>(undefined)

/** The label that a field stands under, for screen readers and for the colour of its border. */
export const useLabel = (): Label | undefined => useContext(LabelContext)

/** Puts a label over any field, or over a row of fields, and a line below it. */
export function Labelled({
  label,
  name = '',
  required,
  leads,
  error: own,
  hint,
  style,
  children,
}: Props) {
  const refusals = useFieldErrors()
  const [answered, answer] = useState<typeof refusals>()
  const refused = answered === refusals ? undefined : refusals[name]
  const error = own || refused
  const id = useId()
  const noteId = `${id}note`
  const {minHeight, onLayout} = useLabelHeight(id)
  const note = error || hint
  return (
    <View style={style} {...useFieldPlace(leads)}>
      <View style={[styles.labelPlace, {minHeight}]}>
        <Text bold kind="small" tone="quiet" nativeID={id} onLayout={onLayout}>
          {label}
          {required && <Span tone="error"> *</Span>}
        </Text>
      </View>
      <LabelContext
        value={{
          id,
          text: label,
          error,
          noteId,
          refusal: refused ? refusals : undefined,
          onEdit: () => answer(refusals),
        }}
      >
        {children}
      </LabelContext>
      {!!note && (
        <Text
          kind="small"
          tone={error ? 'error' : 'quiet'}
          nativeID={noteId}
          role={error ? 'alert' : undefined}
          style={styles.note}
        >
          {note}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  labelPlace: {justifyContent: 'flex-end', marginTop: space.xs, marginBottom: 6},
  note: {marginTop: space.xs},
})
