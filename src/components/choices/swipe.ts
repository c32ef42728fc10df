import {Gesture} from 'react-native-gesture-handler'

type Ways<Place> = {previous: Place | null; next: Place | null; go(to: Place): void}

const SHORTEST_SWIPE = 50

/** A swipe sideways goes to what comes before or after. Up and down, the page still scrolls. */
export const swipeBetween = <Place>({previous, next, go}: Ways<Place>, isOn = true) =>
  Gesture.Pan()
    .enabled(isOn)
    .runOnJS(true)
    .activeOffsetX([-20, 20])
    .failOffsetY([-15, 15])
    .onEnd(({translationX}) => {
      const to = translationX < 0 ? next : previous
      if (to && Math.abs(translationX) >= SHORTEST_SWIPE) go(to)
    })
