import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {Live} from '@/components/aloud/Live'
import {GroundColor} from '@/components/ink'
import {radius, space, TOUCH, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'

type Props = {
  children: ReactNode
  ground?: string
  /** The colour of its edge, for good news or bad. */
  edge: string
  onPress(): void
}

/** A few words over every screen, for a moment. A tap takes them away. */
export const Toast = ({children, ground = '#0f172a', edge, onPress}: Props) => (
  <Touch onPress={onPress}>
    <GroundColor value={ground}>
      <Live
        role="status"
        style={[styles.box, {backgroundColor: tint(ground, 0.93), borderColor: tint(edge, 0.53)}]}
      >
        <Text bold kind="small" color="#ffffff" centred>
          {children}
        </Text>
      </Live>
    </GroundColor>
  </Touch>
)

const styles = StyleSheet.create({
  box: {
    minHeight: TOUCH,
    justifyContent: 'center',
    borderRadius: radius.m,
    borderWidth: 1,
    paddingVertical: 10,
    paddingHorizontal: space.l,
  },
})
