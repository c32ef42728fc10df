import type {Ref} from 'react'
import {
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from '../icons/Icon'
import {GroundColor} from '../ink'
import {AlertDot} from '../labels/AlertDot'
import {AROUND, CHOSEN, space, tintOn} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = {
  label: string
  /** Read out in place of a label that is short because its place says the rest. */
  spoken?: string
  onPress(): void
  /** Left out for chips that act at once instead of choosing. */
  selected?: boolean
  icon?: IconName
  /** Ends with a red dot, to be looked at. */
  alerts?: boolean
  disabled?: boolean
  small?: boolean
  /** A question is to be read as a whole, unlike a long name. */
  wraps?: boolean
  onLayout?(event: LayoutChangeEvent): void
}

export function Chip(props: Props) {
  const {label, spoken, onPress, selected, icon, alerts, disabled, small, wraps, onLayout} = props
  const {surface, border, primary, textSecondary} = useColors()
  const ground = selected ? tintOn(surface, primary, CHOSEN) : surface
  return (
    <Touch
      label={spoken}
      {...toggled(selected)}
      disabled={disabled}
      onPress={onPress}
      onLayout={onLayout}
      style={disabled && styles.disabled}
    >
      <View
        style={[
          styles.pill,
          small && styles.smallPill,
          {backgroundColor: ground, borderColor: selected ? primary : border},
        ]}
      >
        {icon && <Icon name={icon} size={13} color={textSecondary} />}
        <GroundColor value={ground}>
          <Text bold kind="small" numberOfLines={wraps ? undefined : 1} style={styles.label}>
            {label}
          </Text>
        </GroundColor>
        {alerts && <AlertDot />}
      </View>
    </Touch>
  )
}

/** The state of a button that stays down, for a phone's screen reader and for a browser's. */
export const toggled = (on: boolean | undefined) =>
  on === undefined ? undefined : {accessibilityState: {selected: on}, 'aria-pressed': on}

/**
 * For chips under a label: their pills are lower than their targets, which may reach over the words around them.
 * Large letters fill the targets.
 */
export const useReach = (around = 0) => ({
  marginVertical: Math.min(0, 8 * useLetterSize() - 12) - around,
})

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
    style={[styles.reach, toEdge && styles.toEdge, style]}
    contentContainerStyle={[styles.row, toEdge && styles.inset, contentContainerStyle]}
    {...props}
  />
)

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    // The next chip is always to be seen beside a long name.
    maxWidth: 240,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: 18,
  },
  disabled: {opacity: 0.45},
  smallPill: {paddingHorizontal: 10, paddingVertical: 5, borderRadius: 14},
  label: {flexShrink: 1},
  // A row that scrolls cuts off what its chips reach beyond it.
  reach: {marginVertical: -AROUND},
  row: {gap: space.s, paddingVertical: AROUND},
  toEdge: {marginHorizontal: -space.l},
  inset: {paddingHorizontal: space.l},
})
