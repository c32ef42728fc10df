import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {useTone} from '../ink'
import {CHOSEN, radius, space, tintOn} from '../look'
import {Spinner} from '../states/Spinner'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props = {
  icon: IconName
  /** Read out after the short text, or in place of it if it begins with it. */
  label: string
  /** Without it the button is round. */
  text?: string
  /** Its work is going on, such as listening; a press ends it. */
  active?: boolean
  /** A spinner stands in the icon's place, and nothing can be pressed. */
  busy?: boolean
  onPress(): void
}

/** A small helper beside a field, such as its microphone or its camera. */
export function PillButton({icon, label, text, active, busy, onPress}: Props) {
  const {primary, surface, border} = useColors()
  const color = useTone('primary')
  return (
    <Touch
      label={!text || label.startsWith(text) ? label : `${text}: ${label}`}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={styles.target}
    >
      <Ground
        color={active ? tintOn(surface, primary, CHOSEN) : surface}
        style={[styles.pill, !text && styles.round, {borderColor: active ? primary : border}]}
      >
        {busy ? (
          <Spinner aria-hidden size={13} color={color} />
        ) : (
          <LineIcon name={icon} kind="small" size={text ? 13 : 17} color={color} />
        )}
        {!!text && (
          <Text bold kind="small" tone="primary" style={styles.text}>
            {text}
          </Text>
        )}
      </Ground>
    </Touch>
  )
}

const HEIGHT = 42

const styles = StyleSheet.create({
  // A long text wraps before the button leaves its row.
  target: {maxWidth: '100%'},
  pill: {
    minHeight: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: space.m,
    borderWidth: 1,
    borderRadius: radius.round,
  },
  round: {width: HEIGHT, paddingHorizontal: 0},
  text: {flexShrink: 1},
})
