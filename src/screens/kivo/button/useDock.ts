import {useEffect, useRef, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {Gesture} from 'react-native-gesture-handler'
import {useAnimatedStyle, useSharedValue, withSpring} from 'react-native-reanimated'
import {onceRead} from '@/components/useBriefly'
import {atStart, dockedFrom, placeOf} from './dock'

const REDOCK_MS = 7000
const SHORTEST_DRAG = 6
const SPRING = {stiffness: 230, damping: 25, mass: 1}

/** Where the button is: pulled out for a while by a tap, and docked wherever it is dragged to. */
export function useDock(isInUse: boolean) {
  const size = useWindowDimensions()
  const [dock, setDock] = useState(() => atStart(size))
  const place = placeOf(dock, size)
  const x = useSharedValue(place.x)
  const y = useSharedValue(place.y)
  const style = useAnimatedStyle(() => ({
    transform: [{translateX: x.value}, {translateY: y.value}],
  }))
  // biome-ignore lint/correctness/useExhaustiveDependencies: also after a drag that ends where it began
  useEffect(() => {
    x.value = withSpring(place.x, SPRING)
    y.value = withSpring(place.y, SPRING)
  }, [dock, place.x, place.y])

  const isDragged = useRef(false)
  const drag = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-SHORTEST_DRAG, SHORTEST_DRAG])
    .activeOffsetY([-SHORTEST_DRAG, SHORTEST_DRAG])
    .onStart(() => {
      isDragged.current = true
    })
    .onUpdate(({translationX, translationY}) => {
      x.value = place.x + translationX
      y.value = place.y + translationY
    })
    .onEnd(({translationX, translationY}) =>
      setDock(dockedFrom({x: place.x + translationX, y: place.y + translationY}, size)),
    )
    .onFinalize(() =>
      setTimeout(() => {
        isDragged.current = false
      }),
    )

  useEffect(() => {
    if (dock.isDocked || isInUse) return
    return onceRead(REDOCK_MS, () => {
      if (!isDragged.current) setDock({...dock, isDocked: true})
    })
  }, [dock, isInUse])

  return {
    ...dock,
    style,
    drag,
    /** A browser takes the end of a drag for a click, too. */
    isDragged: () => isDragged.current,
    undock: () => setDock({...dock, isDocked: false}),
    putAway: () => setDock({...dock, isDocked: true}),
  }
}
