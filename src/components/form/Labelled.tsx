import {createContext, type ReactNode, useContext, useId} from 'react'
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native'
import {useInk} from '../ink'
import {space, type} from '../look'
import {useLabelHeight} from './FieldRow'
import {useFieldErrors} from './fieldErrors'

type Props = {
  label: string
  /** As the server calls the field. Why it was refused then stands under it. */
  name?: string
  required?: boolean
  /** What the form itself has against it. Stands in place of the hint. */
  error?: string
  hint?: string | null
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

type Label = {id: string; text: string; error?: string; noteId: string}

const LabelContext = createContext<Label | undefined>(undefined)

/** The label that a field stands under, for screen readers and for the colour of its border. */
export const useLabel = (): Label | undefined => useContext(LabelContext)

/** Puts a label over any field, or over a row of fields, and a line below it. */
export function Labelled({label, name = '', required, error: own, hint, style, children}: Props) {
  const refusals = useFieldErrors()
  const error = own || refusals[name]
  const ink = useInk()
  const id = useId()
  const noteId = `${id}note`
  const {minHeight, onLayout} = useLabelHeight(id)
  const note = error || hint
  return (
    <View style={style}>
      <View style={[styles.labelPlace, {minHeight}]}>
        <Text nativeID={id} onLayout={onLayout} style={[styles.label, {color: ink.textSecondary}]}>
          {label}
          {required && <Text style={{color: ink.error}}> *</Text>}
        </Text>
      </View>
      <LabelContext value={{id, text: label, error, noteId}}>{children}</LabelContext>
      {!!note && (
        <Text
          nativeID={noteId}
          role={error ? 'alert' : undefined}
          style={[styles.note, {color: error ? ink.error : ink.textSecondary}]}
        >
          {note}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  labelPlace: {justifyContent: 'flex-end', marginTop: space.xs, marginBottom: 6},
  label: {...type.small, fontWeight: '600'},
  note: {...type.small, marginTop: space.xs},
})
