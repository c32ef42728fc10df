import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {create} from 'zustand'
import {announce} from '@/components/aloud/announce'
import {Icon} from '@/components/icons/Icon'
import {type TextKey, translate} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {pause} from '@/platform/pause'

const SMALLEST = 0.5
/** A little past its size and back. A computed spring flies far past it where frames are skipped. */
const SPRING = {duration: 350, easing: Easing.out(Easing.back(2))}
const APPEAR_MS = 150
/** Long enough for the spring to settle and the mark to be seen. */
const SHOWN_MS = 600
const FADE_MS = 200

/** Counts the marks, so that each begins anew; 0 while none is shown. */
const useMark = create(() => ({shown: 0}))
let last = 0

/** Marks over every screen that it is done, and has it read out. Resolves when the mark has gone. */
export async function showSuccess(words: TextKey = 'common.saved'): Promise<void> {
  const shown = ++last
  announce(translate(words), 'assertive')
  // A dialog would hide all but its edge.
  if (!useQuestions.getState().waiting.length) useMark.setState({shown})
  await pause(SHOWN_MS + FADE_MS)
  if (shown === last) useMark.setState({shown: 0})
}

/** Draws the marks, above whatever screen is open by then. */
export function SuccessPulse() {
  const {shown} = useMark()
  return (
    shown > 0 && (
      <View style={styles.layer}>
        <Mark key={shown} />
      </View>
    )
  )
}

function Mark() {
  const size = useSharedValue(SMALLEST)
  const opacity = useSharedValue(0)
  const shape = useAnimatedStyle(() => ({
    opacity: opacity.value,
    // A late frame may tell a time before the beginning.
    transform: [{scale: Math.max(SMALLEST, size.value)}],
  }))
  useEffect(() => {
    size.value = withTiming(1, SPRING)
    opacity.value = withSequence(
      withTiming(1, {duration: APPEAR_MS}),
      withDelay(SHOWN_MS - APPEAR_MS, withTiming(0, {duration: FADE_MS})),
    )
  }, [size, opacity])
  return (
    <Animated.View style={[styles.mark, shape]}>
      <Icon name="check" size={34} color="#ffffff" />
    </Animated.View>
  )
}

const MARK = 72

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    top: '40%',
    alignItems: 'center',
    pointerEvents: 'none',
  },
  mark: {
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
    backgroundColor: '#16A34A',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
