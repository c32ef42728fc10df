import {useState} from 'react'
import {type PickerItem, PickerModal} from '../choices/PickerModal'
import {Labelled} from './Labelled'
import {TapField} from './TapField'

type Props<Item extends PickerItem> = {
  label: string
  title: string
  placeholder: string
  chosen: Item | undefined
  items: readonly Item[]
  onSelect(item: Item): void
}

/** One out of a long list, which opens on the whole screen. */
export function PickerField<Item extends PickerItem>(props: Props<Item>) {
  const {label, title, placeholder, chosen, items, onSelect} = props
  const [open, setOpen] = useState(false)
  return (
    <Labelled label={label}>
      <TapField
        text={chosen?.name}
        placeholder={placeholder}
        disabled={items.length === 0}
        onPress={() => setOpen(true)}
      />
      <PickerModal
        visible={open}
        title={title}
        items={items}
        onSelect={item => {
          setOpen(false)
          onSelect(item)
        }}
        onClose={() => setOpen(false)}
      />
    </Labelled>
  )
}
