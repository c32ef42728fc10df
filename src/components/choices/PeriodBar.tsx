import {StyleSheet, View} from 'react-native'
import {Live} from '../aloud/Live'
import {IconButton} from '../buttons/IconButton'
import {Icon, type IconName} from '../icons/Icon'
import {useTone} from '../ink'
import {TOUCH} from '../look'
import {Text} from '../Text'

type Props = {
  label: string
  /** A remark on the period, such as that it isn't over yet. */
  note?: string
  /** A day of the period before this one, and of the one after; null where there is none. */
  previous: string | null
  next: string | null
  nameOf(day: string): string
  onPress(day: string): void
}

/** Names the period that is shown, between arrows to the ones before and after it. */
export function PeriodBar({label, note, previous, next, ...arrows}: Props) {
  return (
    <View style={styles.bar}>
      <Arrow icon="chevron-left" to={previous} {...arrows} />
      <Live aria-live="polite" style={styles.words}>
        <Text kind="strong" centred>
          {label}
        </Text>
        {!!note && (
          <Text kind="caption" tone="quiet" centred>
            {note}
          </Text>
        )}
      </Live>
      <Arrow icon="chevron-right" to={next} {...arrows} />
    </View>
  )
}

type ArrowProps = Pick<Props, 'nameOf' | 'onPress'> & {icon: IconName; to: string | null}

function Arrow({icon, to, nameOf, onPress}: ArrowProps) {
  const color = useTone('quiet')
  return to ? (
    <IconButton icon={icon} label={nameOf(to)} color={color} onPress={() => onPress(to)} />
  ) : (
    <View style={styles.end}>
      <Icon name={icon} size={18} color={color} />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  words: {flexShrink: 1},
  end: {width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center', opacity: 0.3},
})
