import {StyleSheet, View} from 'react-native'
import {Chip} from '@/components/choices/Chip'
import {Labelled} from '@/components/form/Labelled'
import {space} from '@/components/look'

type Props<Id extends string> = {
  label: string
  choices: readonly {id: Id; label: string}[]
  selectedId: Id
  onSelect(id: Id): void
}

/** A few choices, all of them in view. */
export const ChoiceField = <Id extends string>({
  label,
  choices,
  selectedId,
  onSelect,
}: Props<Id>) => (
  <Labelled label={label}>
    <View role="group" aria-label={label} style={styles.choices}>
      {choices.map(choice => (
        <Chip
          key={choice.id}
          label={choice.label}
          selected={choice.id === selectedId}
          onPress={() => onSelect(choice.id)}
        />
      ))}
    </View>
  </Labelled>
)

const styles = StyleSheet.create({
  choices: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s, rowGap: space.xs},
})
