import {useId, useRef, useState} from 'react'
import {ScrollView, type ScrollViewProps, StyleSheet, View} from 'react-native'
import Svg, {LinearGradient, Rect, Stop} from 'react-native-svg'
import {Icon} from '@/components/icons/Icon'
import {useGround, useTone} from '@/components/ink'

type Side = 'left' | 'right'
const NOTHING: readonly Side[] = []

/** A row that scrolls sideways, and shows on which side it goes on. */
export function SidewaysStrip(props: ScrollViewProps) {
  const measures = useRef({view: 0, content: 0, offset: 0})
  const [more, setMore] = useState(NOTHING)

  function measure(change: Partial<(typeof measures)['current']>) {
    Object.assign(measures.current, change)
    const {view, content, offset} = measures.current
    const sides: Side[] = []
    if (offset > SLACK) sides.push('left')
    if (offset < content - view - SLACK) sides.push('right')
    // Nothing is drawn anew while the sides stay the same.
    setMore(before => (String(before) === String(sides) ? before : sides))
  }

  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onLayout={({nativeEvent}) => measure({view: nativeEvent.layout.width})}
        onContentSizeChange={content => measure({content})}
        onScroll={({nativeEvent}) => measure({offset: nativeEvent.contentOffset.x})}
        {...props}
      />
      {more.map(side => (
        <Edge key={side} side={side} />
      ))}
    </View>
  )
}

const SLACK = 2

function Edge({side}: {side: Side}) {
  const id = useId()
  const ground = useGround()
  const quiet = useTone('quiet')
  const isLeft = side === 'left'
  return (
    <View aria-hidden style={[styles.edge, isLeft ? styles.left : styles.right]}>
      <View style={StyleSheet.absoluteFill}>
        <Svg width="100%" height="100%">
          <LinearGradient id={id} x1={isLeft ? 0 : 1} y1={0} x2={isLeft ? 1 : 0} y2={0}>
            <Stop offset={0.4} stopColor={ground} stopOpacity={1} />
            <Stop offset={1} stopColor={ground} stopOpacity={0} />
          </LinearGradient>
          <Rect width="100%" height="100%" fill={`url(#${id})`} />
        </Svg>
      </View>
      <Icon name={isLeft ? 'chevron-left' : 'chevron-right'} size={10} color={quiet} />
    </View>
  )
}

const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: 32,
    justifyContent: 'center',
    paddingHorizontal: 6,
    pointerEvents: 'none',
  },
  left: {left: 0, alignItems: 'flex-start'},
  right: {right: 0, alignItems: 'flex-end'},
})
