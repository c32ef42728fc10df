import {RowButton} from '@/components/buttons/RowButton'

type Props = {name: string; note?: string; disabled: boolean; onPress(): void}

/** An adapter in reach; a tap links it. */
export const AdapterRow = ({name, note, disabled, onPress}: Props) => (
  <RowButton icon="car" title={name} subtitle={note} disabled={disabled} onPress={onPress} />
)
