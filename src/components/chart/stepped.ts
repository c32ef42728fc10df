import type {AccessibilityActionEvent} from 'react-native'

type Stepped = {
  /** What is read off, such as the speed. */
  label: string | undefined
  /** The place that is read off now, and the last one; the first is 0. */
  current: number
  last: number
  /** What stands there, in words. */
  spoken: string | undefined
  /** Nothing but a step changes it, so that the phone may say each change. */
  isStill: boolean
  onStep(direction: 1 | -1): void
  /** Does what a tap on that place does. */
  onOpen?(): void
}

/** By a screen reader's swipes, and by the keys in a browser. */
const DIRECTIONS: Partial<Record<string, 1 | -1>> = {
  increment: 1,
  ArrowRight: 1,
  decrement: -1,
  ArrowLeft: -1,
}
const STEPS = [{name: 'increment'}, {name: 'decrement'}]
const STEPS_AND_OPEN = [...STEPS, {name: 'activate'}]

/** Props of a view, such as a chart, that can also be read off place by place, without seeing or touching it. */
export function stepped({label, current, last, spoken, isStill, onStep, onOpen}: Stepped) {
  function obey(order: string): void {
    const direction = DIRECTIONS[order]
    if (direction) onStep(direction)
    else if (order === 'activate' || order === 'Enter') onOpen?.()
  }
  return {
    accessible: true,
    role: 'slider',
    tabIndex: 0,
    'aria-label': label,
    'aria-valuemin': 0,
    'aria-valuemax': last,
    'aria-valuenow': current,
    'aria-valuetext': spoken,
    'aria-live': isStill ? 'polite' : 'off',
    accessibilityActions: onOpen ? STEPS_AND_OPEN : STEPS,
    onAccessibilityAction: ({nativeEvent}: AccessibilityActionEvent) =>
      obey(nativeEvent.actionName),
    onKeyDown: ({key}: {key: string}) => obey(key),
  } as const
}
