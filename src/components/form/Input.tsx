import {type Ref, useContext, useImperativeHandle, useRef, useState} from 'react'
import {StyleSheet, TextInput, type TextInputProps} from 'react-native'
import {useLeavesLess} from '@/platform/keyboard'
import {enlarged, useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {noteTyping} from '../aloud/typing'
import {INPUT_FONT_FAMILY} from '../look'
import {useBox} from './box'
import {useLabel} from './Labelled'
import {OnTyped} from './onTyped'
import {useRefusedField} from './useRefusedField'

export type InputProps = TextInputProps & {ref?: Ref<TextInput>}

/** The text field of the whole app. */
export function Input({ref, style, onFocus, onBlur, ...props}: InputProps) {
  const colors = useColors()
  const label = useLabel()
  const onTyped = useContext(OnTyped)
  const field = useRef<TextInput>(null)
  useImperativeHandle<TextInput | null, TextInput | null>(ref, () => field.current, [])
  useRefusedField(field)
  const [focused, setFocused] = useState(false)
  const isLow = useLeavesLess(ROOM_FOR_LINES)
  const letters = useLetterSize()
  // A long example has no room to grow, and can't take a second line.
  const isFull = props.value === '' && !props.multiline && (props.placeholder?.length ?? 0) > LONG
  const largest = isFull ? 1 : undefined
  const {box, placeholder} = useBox({focused, error: label?.error})
  return (
    <TextInput
      ref={field}
      aria-labelledby={label?.id}
      {...(label?.error ? {'aria-invalid': true, 'aria-describedby': label.noteId} : undefined)}
      placeholderTextColor={placeholder}
      selectionColor={colors.primary}
      maxFontSizeMultiplier={largest}
      onFocus={event => {
        setFocused(true)
        onFocus?.(event)
      }}
      onBlur={event => {
        setFocused(false)
        onBlur?.(event)
      }}
      {...props}
      onChangeText={text => {
        if (label?.error) label.onEdit()
        onTyped?.()
        noteTyping()
        props.onChangeText?.(text)
      }}
      style={enlarged(
        [
          box,
          styles.text,
          props.multiline && styles.multiline,
          props.multiline && !isLow && styles.tall,
          {color: colors.text, fontFamily: INPUT_FONT_FAMILY},
          style,
          // A typed value may be bold, the placeholder never is.
          props.value === '' && styles.empty,
          isFull && {minHeight: heightFor(letters)},
        ],
        largest ?? letters,
      )}
    />
  )
}

/** In letters of a placeholder; more fill the width of a small phone. */
const LONG = 20

/** As high as the field will be with the first typed letter. */
const heightFor = (letters: number): number => Math.max(50, 26 + 19 * letters)

/** Under a screen's title, for a field of several lines and its label. A phone on its side has less. */
const ROOM_FOR_LINES = 220

const styles = StyleSheet.create({
  // The border shows the focus.
  text: {fontSize: 16, outlineStyle: 'solid', outlineWidth: 0},
  empty: {fontWeight: '400'},
  multiline: {textAlignVertical: 'top'},
  tall: {minHeight: 96},
})
