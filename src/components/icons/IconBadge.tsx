import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {radius, tint} from '../look'
import {Icon, type IconName} from './Icon'

type Props = {icon: IconName; color?: string; small?: boolean; style?: StyleProp<ViewStyle>}

/** What a row or a card is about: its icon on a round, pale shade of the same colour. */
export function IconBadge({icon, color, small, style}: Props) {
  const {textSecondary} = useColors()
  const shade = color ?? textSecondary
  const side = small ? SMALL_BADGE : BADGE
  return (
    <View
      style={[styles.badge, {width: side, height: side, backgroundColor: tint(shade, 0.16)}, style]}
    >
      <Icon name={icon} size={small ? 14 : 17} color={shade} />
    </View>
  )
}

const BADGE = 40
export const SMALL_BADGE = 32

const styles = StyleSheet.create({
  badge: {alignItems: 'center', justifyContent: 'center', borderRadius: radius.round},
})
