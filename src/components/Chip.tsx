import type {Ref} from 'react'
import type {LayoutChangeEvent} from 'react-native'
import {Pressable, ScrollView, type ScrollViewProps, StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {space, type} from './look'

type Props = {
  label: string
  onPress(): void
  /** Left out for chips that act at once instead of choosing. */
  selected?: boolean
  icon?: IconName
  small?: boolean
  onLayout?(event: LayoutChangeEvent): void
}

/** A pill is lower than a thumb needs: its target reaches this far beyond it, above and below. */
const REACH = 5
export const SMALL_REACH = 7

export function Chip({label, onPress, selected, icon, small, onLayout}: Props) {
  const colors = useColors()
  const color = selected ? colors.primaryText : colors.text
  return (
    <Pressable
      role="button"
      {...toggled(selected)}
      onPress={onPress}
      onLayout={onLayout}
      style={({pressed}) => [small ? styles.smallTarget : styles.target, pressed && styles.pressed]}
    >
      <View
        style={[
          styles.pill,
          small && styles.smallPill,
          selected
            ? {backgroundColor: colors.primary, borderColor: colors.primary}
            : {backgroundColor: colors.surface, borderColor: colors.border},
        ]}
      >
        {icon && <Icon name={icon} size={13} color={selected ? color : colors.textSecondary} />}
        <Text style={[small ? styles.smallLabel : styles.label, {color}]}>{label}</Text>
      </View>
    </Pressable>
  )
}

/** The state of a button that stays down, for a phone's screen reader and for a browser's. */
export const toggled = (on: boolean | undefined) =>
  on === undefined ? undefined : {'aria-selected': on, 'aria-pressed': on}

type RowProps = ScrollViewProps & {
  ref?: Ref<ScrollView>
  /** On a page, the chips scroll past its padding to the edge of the screen. */
  toEdge?: boolean
}

/** One line of chips that scrolls sideways. */
export const ChipRow = ({toEdge, style, contentContainerStyle, ...props}: RowProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    style={[toEdge && styles.toEdge, style]}
    contentContainerStyle={[styles.row, toEdge && styles.inset, contentContainerStyle]}
    {...props}
  />
)

const styles = StyleSheet.create({
  target: {paddingVertical: REACH},
  smallTarget: {paddingVertical: SMALL_REACH},
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: 18,
  },
  smallPill: {paddingHorizontal: 10, paddingVertical: 6, borderRadius: 14},
  pressed: {opacity: 0.7},
  label: {...type.small, fontWeight: '600'},
  smallLabel: {fontSize: 12.5, lineHeight: 16, fontWeight: '600'},
  row: {gap: space.s},
  toEdge: {marginHorizontal: -space.l},
  inset: {paddingHorizontal: space.l},
})
