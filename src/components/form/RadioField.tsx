import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {Icon} from '../icons/Icon'
import {NameAndNote} from '../labels/NameAndNote'
import {radius, space, tint, tintOn} from '../look'
import {Touch} from '../Touch'
import {Labelled} from './Labelled'

type Props<Id extends string> = {
  label: string
  name?: string
  required?: boolean
  choices: readonly {id: Id; label: string; meaning: string}[]
  selectedId: Id
  onSelect(id: Id): void
}

/** One of a few choices that need a line of explanation each. */
export function RadioField<Id extends string>(props: Props<Id>) {
  const {choices, selectedId, onSelect, ...labelled} = props
  return (
    <Labelled {...labelled}>
      <View role="radiogroup" aria-label={labelled.label} style={styles.rows}>
        {choices.map(({id, ...words}) => (
          <Row key={id} {...words} isChosen={id === selectedId} onPress={() => onSelect(id)} />
        ))}
      </View>
    </Labelled>
  )
}

type RowProps = {label: string; meaning: string; isChosen: boolean; onPress(): void}

function Row({label, meaning, isChosen, onPress}: RowProps) {
  const {surface, border, primary, primaryText, textSecondary} = useColors()
  return (
    <Touch role="radio" aria-checked={isChosen} onPress={onPress}>
      <Ground
        color={isChosen ? tintOn(surface, primary, 0.13) : surface}
        style={[styles.row, {borderColor: isChosen ? tint(primary, 0.4) : border}]}
      >
        <View
          style={[
            styles.mark,
            isChosen
              ? {borderColor: primary, backgroundColor: primary}
              : {borderColor: textSecondary},
          ]}
        >
          {isChosen && <Icon name="check" size={10} color={primaryText} />}
        </View>
        <NameAndNote name={label} note={meaning} />
      </Ground>
    </Touch>
  )
}

const styles = StyleSheet.create({
  rows: {gap: space.s},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  mark: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.round,
  },
})
