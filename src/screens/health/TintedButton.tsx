import {StyleSheet} from 'react-native'
import {GroundColor, useGround} from '@/components/ink'
import {radius, space, tint, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'

type Props = {label: string; color: string; onPress(): void}

/** A way to act on a finding, in the finding's colour. */
export function TintedButton({label, color, onPress}: Props) {
  const backgroundColor = tintOn(useGround(), color, 0x22 / 0xff)
  return (
    <Touch
      onPress={onPress}
      style={[styles.button, {backgroundColor, borderColor: tint(color, 0.4)}]}
    >
      <GroundColor value={backgroundColor}>
        <Text bold kind="small" color={color}>
          {label}
        </Text>
      </GroundColor>
    </Touch>
  )
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'flex-start',
    paddingHorizontal: space.m,
    paddingVertical: space.s,
    borderWidth: 1,
    borderRadius: radius.control,
  },
})
