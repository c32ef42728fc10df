import {StyleSheet, View} from 'react-native'
import {Glyph, type IconName} from '@/components/icons/Icon'
import {tint} from '@/components/look'
import {Touch} from '@/components/Touch'
import {GaugeText} from '../gauges/GaugeText'

type Props = {
  icon: IconName
  /** The colour of the pill and its icons. */
  edge: string
  /** The colour of the words. */
  color: string
  children: string
  /** It leads nowhere, though it may be pressed. */
  isFinal?: boolean
  onPress?(): void
}

/** Why the cockpit has nothing to show, and the way to mend that. */
export function StatusPill({icon, edge, color, children, isFinal, onPress}: Props) {
  const pill = (
    <View style={[styles.pill, {borderColor: tint(edge, 0.53), backgroundColor: tint(edge, 0.13)}]}>
      <Glyph name={icon} size={13} color={edge} />
      <GaugeText size={13} color={color} weight="700" style={styles.words}>
        {children}
      </GaugeText>
      {onPress && !isFinal && <Glyph name="chevron-right" size={10} color={edge} />}
    </View>
  )
  return onPress ? (
    <Touch onPress={onPress} style={styles.place}>
      {pill}
    </Touch>
  ) : (
    <View style={styles.place}>{pill}</View>
  )
}

const styles = StyleSheet.create({
  place: {alignSelf: 'center', maxWidth: '100%'},
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 18,
  },
  words: {flexShrink: 1},
})
