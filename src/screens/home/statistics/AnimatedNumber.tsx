import type {ComponentProps} from 'react'
import {Easing} from 'react-native'
import {useCounting} from '@/components/motion/useCounting'
import {Text} from '@/components/Text'

type Props = {
  kind: ComponentProps<typeof Text>['kind']
  value: number
  /** Writes the value, and every number on the way to it. */
  formatter(value: number): string
}

const ease = Easing.inOut(Easing.ease)

/** Counts up to its value. */
export const AnimatedNumber = ({value, formatter, kind}: Props) => (
  <Text bold kind={kind} aria-label={formatter(value)}>
    {formatter(useCounting(value, {duration: 550, ease}))}
  </Text>
)
