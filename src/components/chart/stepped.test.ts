import type {AccessibilityActionEvent} from 'react-native'
import {stepped} from './stepped'

it.each([
  ['increment', 'ArrowRight', 'on'],
  ['decrement', 'ArrowLeft', 'back'],
  ['activate', 'Enter', 'open'],
])('obeys a screen reader that asks to %s as it obeys the key %s', (actionName, key, done) => {
  const did: string[] = []
  const props = stepped({
    label: 'Cost',
    current: 2,
    last: 2,
    spoken: 'July: 300€',
    isStill: true,
    onStep: by => did.push(by > 0 ? 'on' : 'back'),
    onOpen: () => did.push('open'),
  })
  // The phone passes on only what is named here.
  expect(props.accessibilityActions).toContainEqual({name: actionName})
  props.onAccessibilityAction({nativeEvent: {actionName}} as AccessibilityActionEvent)
  props.onKeyDown({key})
  expect(did).toEqual([done, done])
})
