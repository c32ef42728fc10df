import {StyleSheet, View} from 'react-native'
import {Glyph} from '@/components/icons/Icon'
import {useSpeedLimitStore} from '@/stores/speedWarnings'
import {SpeedLimitSign} from './SpeedLimitSign'

type Props = {size: number; muted: boolean; iconColor: string; onPress(): void}

/** The sign with the road's limit, and a badge while no voice reads it out. */
export function SpeedSignWithMuteBadge({size, muted, iconColor, onPress}: Props) {
  const hasLimit = useSpeedLimitStore(({limitKmh}) => limitKmh !== null)
  return (
    <View>
      <SpeedLimitSign size={size} onPress={onPress} />
      {muted && hasLimit && (
        <View style={styles.badge}>
          <Glyph name="volume-mute" size={Math.max(11, size * 0.26)} color={iconColor} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {position: 'absolute', top: -2, right: -2, pointerEvents: 'none'},
})
