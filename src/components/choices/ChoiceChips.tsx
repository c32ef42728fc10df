import {useLabel} from '../form/Labelled'
import type {IconName} from '../icons/Icon'
import {AROUND} from '../look'
import {Chip, ChipRow, useReach} from './Chip'
import {useScrollToSelected} from './useScrollToSelected'

type Props<Id extends string | number> = {
  choices: readonly {id: Id; label: string; icon?: IconName; alerts?: boolean}[]
  selectedId: Id | null | undefined
  /** Called only when the choice changes. */
  onSelect(id: Id): void
}

/** One out of a row that may be longer than the screen. The chosen one is always in view. */
export function ChoiceChips<Id extends string | number>({
  choices,
  selectedId,
  onSelect,
}: Props<Id>) {
  const {onItemLayout, onScrollLayout, ...row} = useScrollToSelected(selectedId)
  const label = useLabel()
  const reach = useReach(AROUND)
  return (
    <ChipRow
      toEdge
      role="group"
      aria-labelledby={label?.id}
      onLayout={onScrollLayout}
      style={label && reach}
      {...row}
    >
      {choices.map(({id, ...words}) => (
        <Chip
          key={id}
          {...words}
          selected={id === selectedId}
          onLayout={onItemLayout(id)}
          onPress={() => {
            if (id === selectedId) return
            label?.onEdit()
            onSelect(id)
          }}
        />
      ))}
    </ChipRow>
  )
}
