import {useState} from 'react'
import type {LeaderboardCategory} from '@/api/leaderboard'
import {Chip, ChipRow} from '@/components/choices/Chip'
import {useScrollToSelected} from '@/components/choices/useScrollToSelected'
import {safeFaIcon} from '@/components/icons/Icon'
import {space} from '@/components/look'

type Props = {
  tabs: readonly LeaderboardCategory[]
  selected: string | undefined
  onSelect(category: string): void
}

const MARGIN = space.l

/** What people can be ranked by. The row comes to rest at the start of a chip. */
export function CategoryTabs({tabs, selected, onSelect}: Props) {
  const {onItemLayout, onScrollLayout, ...row} = useScrollToSelected(selected)
  const [starts, setStarts] = useState<Record<string, number>>({})
  const offsets = Object.values(starts)
  return (
    <ChipRow
      contentContainerStyle={{paddingHorizontal: MARGIN}}
      onLayout={onScrollLayout}
      snapToOffsets={offsets.length === tabs.length ? offsets : undefined}
      {...row}
    >
      {tabs.map(({key, tab, icon, label}) => (
        <Chip
          key={tab}
          icon={safeFaIcon(icon)}
          label={label}
          selected={tab === selected}
          onPress={() => onSelect(key)}
          onLayout={event => {
            const start = event.nativeEvent.layout.x - MARGIN
            setStarts(known => (known[tab] === start ? known : {...known, [tab]: start}))
            onItemLayout(tab)(event)
          }}
        />
      ))}
    </ChipRow>
  )
}
