import {StyleSheet, View} from 'react-native'
import Svg from 'react-native-svg'
import {radius} from '@/components/look'
import {Pulse} from '@/components/voice/Pulse'
import type {KivoMood} from '@/kivo/mood'
import {Halo} from '@/screens/liveCar/cockpit/gauges/Halo'
import {useColors} from '@/stores/theme'
import {KIVO_MOOD_COLOR, KivoAvatar} from '../KivoAvatar'
import {BOX, type Dock} from './dock'

/** All that is to be seen of the docked button. */
export const Tab = ({mood, side}: {mood: KivoMood; side: Dock['side']}) => (
  <View style={[styles.tab, {[side]: TAB_BEYOND, backgroundColor: KIVO_MOOD_COLOR[mood]}]}>
    <View style={styles.grip} />
  </View>
)

/** Kivo itself, with a dot that asks to be looked at. */
export function Bubble({mood, isAlerting}: {mood: KivoMood; isAlerting: boolean}) {
  const {background} = useColors()
  return (
    <>
      <Svg viewBox="0 0 100 100" width={BOX} height={BOX}>
        <Halo color={background} />
      </Svg>
      <View style={styles.avatar}>
        <KivoAvatar mood={mood} size={BOX - 2 * INSET} />
      </View>
      {isAlerting && (
        <Pulse to={1.4} style={styles.alert}>
          <View
            style={[styles.dot, {backgroundColor: KIVO_MOOD_COLOR[mood], borderColor: background}]}
          />
        </Pulse>
      )}
    </>
  )
}

const INSET = 6
/** Ten points of its sixteen stay on the screen. */
const TAB_BEYOND = 38

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    width: 16,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    boxShadow: '0 1px 4px #00000040',
  },
  grip: {width: 2.5, height: 16, borderRadius: 2, backgroundColor: '#ffffff88'},
  avatar: {position: 'absolute', top: INSET, left: INSET},
  alert: {position: 'absolute', top: 2, right: 2},
  dot: {width: 14, height: 14, borderWidth: 2, borderRadius: radius.round},
})
