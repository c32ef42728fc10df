import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from 'zustand'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {IconButton} from '../buttons/IconButton'
import {Ground} from '../cards/Ground'
import {stepped} from '../chart/stepped'
import {useScrub} from '../chart/useScrub'
import {useTone} from '../ink'
import {radius, space, TOUCH} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'
import type {Control} from './control'

type Props = {
  control: Control
  /** The length of the replay, where it is known before the page reports it. */
  totalMs?: number
  /** Marks on the track, at places from 0 to 1. */
  ticks?: readonly {at: number; color: string}[]
}

export function ReplayBar({control, ...line}: Props) {
  const {surface, border} = useColors()
  const t = useT()
  const primary = useTone('primary')
  const isPlaying = useStore(control.replay, ({isPlaying}) => isPlaying)
  const speed = useStore(control.replay, ({speed}) => speed)
  return (
    <Ground color={surface} style={[styles.bar, {borderColor: border}]}>
      <IconButton
        icon={isPlaying ? 'pause' : 'play'}
        label={t(isPlaying ? 'route_map.replay_pause_a11y' : 'route_map.replay_play_a11y')}
        color={primary}
        onPress={control.togglePlay}
      />
      <Line control={control} {...line} />
      <Touch
        label={t('route_map.replay_speed_a11y', {x: speed})}
        onPress={control.cycleSpeed}
        style={styles.speed}
      >
        <View style={[styles.frame, {borderColor: border}]}>
          <Text kind="caption" bold>{`${speed}x`}</Text>
        </View>
      </Touch>
    </Ground>
  )
}

const STEP = 0.05

/** Shows how far the replay is, and moves it where the user drags. */
function Line({control, totalMs, ticks = []}: Props) {
  const {border, primary} = useColors()
  const t = useT()
  const [width, setWidth] = useState(0)
  const percent = useStore(control.replay, ({fraction}) => Math.round(100 * fraction))
  const time = useStore(control.replay, ({fraction, totalMs: reported}) => {
    const total = totalMs ?? reported
    return `${fmtClock(fraction * total)} / ${fmtClock(total)}`
  })

  const seek = (fraction: number) => control.seek(Math.min(1, Math.max(0, fraction)))
  const {plot, touches} = useScrub({onScrub: x => width > 0 && seek(x / width)})
  return (
    <View style={styles.line}>
      <View
        {...stepped({
          label: t('route_map.replay_position_a11y'),
          current: percent,
          last: 100,
          spoken: time,
          isStill: false,
          onStep: by => seek(control.replay.getState().fraction + by * STEP),
        })}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
        style={styles.track}
        {...plot}
      >
        <View style={[styles.groove, {backgroundColor: border}]}>
          <View style={[styles.passed, {width: `${percent}%`, backgroundColor: primary}]} />
        </View>
        {ticks.map(({at, color}, index) => (
          <View key={index} style={[styles.tick, {left: `${100 * at}%`, backgroundColor: color}]} />
        ))}
        <View style={StyleSheet.absoluteFill} {...touches} />
      </View>
      <Text kind="caption" tone="quiet" style={styles.time}>
        {time}
      </Text>
    </View>
  )
}

/** "1:05" or "1:02:05". */
function fmtClock(ms: number): string {
  const seconds = Math.max(0, Math.round(ms / 1000))
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
  const two = (figure: number) => String(figure).padStart(2, '0')
  return `${hours ? `${hours}:${two(minutes)}` : minutes}:${two(seconds % 60)}`
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', paddingRight: space.xs, borderTopWidth: 1},
  // With large letters the time goes below the track.
  line: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: space.s,
  },
  track: {flexGrow: 1, flexBasis: 110, height: TOUCH, justifyContent: 'center'},
  groove: {height: 4, borderRadius: 2},
  passed: {height: 4, borderRadius: 2},
  tick: {position: 'absolute', width: 3, height: 10, marginLeft: -1.5, borderRadius: 2},
  time: {fontVariant: ['tabular-nums']},
  speed: {alignItems: 'center', marginLeft: space.xs},
  frame: {paddingHorizontal: 6, paddingVertical: 2, borderWidth: 1, borderRadius: radius.s},
})
