import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from './Ground'
import {Icon, type IconName} from './Icon'
import {radius, space, tintOn, type} from './look'
import {Text} from './Text'

type Props = {icon: IconName; text: string; color: string}

/** A sentence worth reading before going on, tinted with what it means. */
export function Notice({icon, text, color}: Props) {
  const {surface} = useColors()
  return (
    <Ground color={tintOn(surface, color, 0.12)} style={styles.box}>
      <View style={styles.mark}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <Text kind="small" style={styles.text}>
        {text}
      </Text>
    </Ground>
  )
}

const styles = StyleSheet.create({
  // Without a frame, unlike everything that can be pressed.
  box: {flexDirection: 'row', gap: space.s, padding: space.m, borderRadius: radius.control},
  mark: {width: 18, height: type.small.lineHeight, alignItems: 'center', justifyContent: 'center'},
  text: {flex: 1},
})
