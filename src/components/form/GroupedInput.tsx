import {useMemo, useRef, useState} from 'react'
import type {TextInputChangeEvent, TextInputSelectionChangeEvent} from 'react-native'
import {groupDigits, type RegionProfile} from '@/region'
import {caretIn, formatThousands, halfWidth, parseEdit} from './groupedText'
import {Input, type InputProps} from './Input'

export type GroupedInputProps = Omit<
  InputProps,
  'value' | 'onChange' | 'onChangeText' | 'selection' | 'keyboardType' | 'inputMode'
> & {
  /** Digits, with a point as decimal mark. */
  value: string
  onChangeText(raw: string): void
}

type Props = GroupedInputProps & {region: RegionProfile; decimals: number}

/** A number whose thousands are set apart while it is typed. */
export function GroupedInput({value, onChangeText, region, decimals, ...props}: Props) {
  const shown = formatThousands(value, decimals, region)
  const caret = useCaret(shown, region.groupSep, props.onSelectionChange)
  const edited = useEdits({value, shown, region, decimals})
  return (
    <Input
      {...props}
      {...caret.props}
      value={shown}
      placeholder={asFigure(props.placeholder, region)}
      onChange={event => {
        caret.keep(event)
        const raw = edited(halfWidth(event.nativeEvent.text))
        onChangeText(raw)
      }}
      keyboardType={decimals > 0 ? 'decimal-pad' : 'number-pad'}
    />
  )
}

/** The figure in an example such as "E.g. 800.000.000", written as the field would. */
const asFigure = (example: string | undefined, region: RegionProfile): string | undefined =>
  example?.replace(/\d[\d.,]*/, figure => groupDigits(figure.replace(/\D/g, ''), region))

type Edited = Pick<Props, 'value' | 'region' | 'decimals'> & {shown: string}

/** A key's raw text, what stood there before it, and the digits typed so far that aren't shown. */
type Step = {raw: string; before: string; unseen: string}

/**
 * Reads edits. Deleting the keys just typed brings back what was there. Digits behind the mark of a figure without
 * a fraction aren't shown until there are three, which make a group: "452,200".
 */
function useEdits({value, shown, region, decimals}: Edited) {
  const steps = useRef<readonly Step[]>([])
  return (text: string): string => {
    const earlier = steps.current.at(-1)?.raw === value ? steps.current : []
    const last = earlier.at(-1) ?? {raw: value, before: value, unseen: ''}
    if (last.before !== value && text === shown.slice(0, -1)) {
      steps.current = earlier.slice(0, -1)
      return last.before
    }
    const key = text.startsWith(shown) ? text.slice(shown.length) : ''
    const digits = decimals === 0 && shown.endsWith(region.decimalSep) ? last.unseen + key : ''
    const raw = /^\d{3}$/.test(digits)
      ? shown.replace(/\D/g, '') + digits
      : parseEdit(text, shown, decimals, region)
    if (raw === value) steps.current = [...earlier.slice(0, -1), {...last, unseen: digits}]
    else if (key.length === 1) steps.current = [...earlier, {raw, before: value, unseen: digits}]
    else steps.current = []
    return raw
  }
}

type Kept = {digitsBehind: number; deletedAhead: boolean}

/**
 * Separators come and go while the user types, and a field whose text is replaced puts the caret at its
 * end. After an edit in the middle it goes back to the digit where it was.
 */
function useCaret(shown: string, groupSep: string, onSelectionChange: Props['onSelectionChange']) {
  const selection = useRef({start: 0, end: 0})
  // A new object for each edit, so that the field also takes the same place again.
  const [kept, setKept] = useState<Kept>()
  const place = useMemo(() => {
    if (!kept) return undefined
    const digit = caretIn(shown, kept.digitsBehind)
    // On the far side of a separator, so that deleting goes on to the next digit.
    const start = shown[digit - 1] === groupSep && !kept.deletedAhead ? digit - 1 : digit
    return {start, end: start}
  }, [kept, shown, groupSep])

  return {
    props: {
      selection: place,
      onSelectionChange(event: TextInputSelectionChangeEvent) {
        selection.current = event.nativeEvent.selection
        setKept(undefined)
        onSelectionChange?.(event)
      },
    },
    keep(event: TextInputChangeEvent) {
      const text = halfWidth(event.nativeEvent.text)
      const {start, end} = selection.current
      // A browser knows where the caret is. A phone doesn't, but what stood behind it still does.
      const field = event.target as unknown as {selectionEnd?: number}
      const caret = field.selectionEnd ?? text.length - (shown.length - end)
      const digitsBehind = text.slice(caret).replace(/\D/g, '').length
      const deletedAhead = text.length < shown.length && caret === start && start === end
      setKept(digitsBehind > 0 ? {digitsBehind, deletedAhead} : undefined)
    },
  }
}
