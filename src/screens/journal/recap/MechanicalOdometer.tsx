import {Easing, StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {radius, tint} from '@/components/look'
import {useCounting} from '@/components/motion/useCounting'
import {Text} from '@/components/Text'
import {BRIGHT} from './palette'

const RUN = {duration: 1100, ease: Easing.out(Easing.cubic)}

type Props = {
  value: number
  /** Writes the value, and every number on the way to it. */
  formatter(value: number): string
}

/** Counts up to its value on the drums of an old odometer. */
export function MechanicalOdometer({value, formatter}: Props) {
  const shown = formatter(useCounting(value, RUN))
  return (
    <Ground color="#000000" role="img" aria-label={formatter(value)} style={styles.box}>
      {[...shown].map((letter, place) =>
        /\d/.test(letter) ? (
          <Ground key={place} color="#1c1c1c" style={styles.drum}>
            <Text kind="figure" color={BRIGHT} style={styles.digit}>
              {letter}
            </Text>
          </Ground>
        ) : (
          <Text key={place} kind="strong" color="#8a8a8a" style={styles.mark}>
            {letter}
          </Text>
        ),
      )}
    </Ground>
  )
}

const DIGIT = 34

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 2,
    padding: 4,
    borderWidth: 1,
    borderColor: tint('#ffffff', 0.12),
    borderRadius: radius.s,
  },
  drum: {borderRadius: 3},
  digit: {
    minWidth: 0.62 * DIGIT,
    fontSize: DIGIT,
    lineHeight: 1.08 * DIGIT,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  mark: {minWidth: 6, textAlign: 'center'},
})
