import type {ReactNode, Ref} from 'react'
import {StyleSheet, type TextInput, View} from 'react-native'
import {AidedRow, useHighlight} from '@/components/form/AidedRow'
import {DecimalInput} from '@/components/form/DecimalInput'
import {FieldRow} from '@/components/form/FieldRow'
import {Labelled} from '@/components/form/Labelled'
import {MoneyInput} from '@/components/form/MoneyInput'
import {MoneyQuickSuggest} from '@/components/form/MoneyQuickSuggest'
import {PriceInput} from '@/components/form/PriceInput'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {useUnitT} from '@/stores/region'
import type {PriceNote} from './priceNote'

type TotalProps = {
  value: string
  onChange(raw: string): void
  onLeave(): void
  ref?: Ref<TextInput>
  highlighted?: boolean
  aids?: ReactNode
  /** A note below the field. */
  children?: ReactNode
}

/** What was paid: the figure that a driver knows first. */
export function TotalField({
  value,
  onChange,
  onLeave,
  ref,
  highlighted,
  aids,
  children,
}: TotalProps) {
  const t = useUnitT()
  const highlight = useHighlight(highlighted)
  return (
    <Labelled required leads name="tong_tien" label={t('refuels.total_amount_label')}>
      <AidedRow aids={aids}>
        <MoneyInput
          ref={ref}
          placeholder="0"
          value={value}
          onChangeText={onChange}
          onBlur={onLeave}
          style={[styles.total, highlight]}
        />
      </AidedRow>
      <MoneyQuickSuggest rawValue={value} onSelect={onChange} />
      {children}
    </Labelled>
  )
}

type Props = {
  volume: string
  price: string
  onVolume(text: string): void
  onPrice(raw: string): void
  onLeave(): void
  volumeHighlighted?: boolean
  note?: PriceNote | null
  /** Whether that filled the tank. */
  children: ReactNode
}

export function VolumeAndPrice(props: Props) {
  const {volume, price, onVolume, onPrice, onLeave, volumeHighlighted, note, children} = props
  const t = useUnitT()
  const highlight = useHighlight(volumeHighlighted)
  return (
    <View style={styles.amounts}>
      <FieldRow>
        <Labelled name="so_lit" label={t('refuels.liters_label')}>
          <DecimalInput
            placeholder="0.0"
            value={volume}
            onChangeText={onVolume}
            onBlur={onLeave}
            style={highlight}
          />
        </Labelled>
        <Labelled name="gia_lit" label={t('refuels.price_per_liter_label')}>
          <PriceInput placeholder="0" value={price} onChangeText={onPrice} onBlur={onLeave} />
          {note && (
            <NoteLine
              icon={note.warning ? 'exclamation-triangle' : 'tag'}
              text={t(note.key, note.params)}
              warning={note.warning}
            />
          )}
        </Labelled>
      </FieldRow>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  total: {paddingVertical: 11, fontSize: 22, fontWeight: '700'},
  amounts: {gap: space.s},
})
