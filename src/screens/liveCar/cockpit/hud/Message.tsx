import {StyleSheet} from 'react-native'
import {Live} from '@/components/aloud/Live'
import {GroundColor} from '@/components/ink'
import {radius, tint} from '@/components/look'
import {GaugeText} from '../gauges/GaugeText'
import {lettersFor, SUPPORTING} from './letters'

export type Room = {
  /** Of a line. */
  width: number
  lines: number
}

type Props = Room & {
  text: string
  color: string
  size?: number
}

const GROUND = '#0f172a'
const PADDING = 10

/** The largest letters in which a message has room, up to `most`. */
export const messageLetters = (text: string, {width, lines}: Room, most = SUPPORTING): number =>
  lettersFor(text, width - 2 * PADDING - 2, lines, most)

/** What the driver must know now, in the date's place. It takes no touches. */
export function Message({text, color, size, ...room}: Props) {
  return (
    <GroundColor value={GROUND}>
      <Live aria-live="polite" style={[styles.box, {borderColor: color}]}>
        <GaugeText
          size={size ?? messageLetters(text, room)}
          line={1.15}
          lines={room.lines}
          weight="700"
          color="#FFFFFF"
        >
          {text}
        </GaugeText>
      </Live>
    </GroundColor>
  )
}

const styles = StyleSheet.create({
  box: {
    maxWidth: '100%',
    paddingHorizontal: PADDING,
    borderWidth: 1,
    borderRadius: radius.s,
    backgroundColor: tint(GROUND, 0xee / 0xff),
    pointerEvents: 'none',
  },
})
