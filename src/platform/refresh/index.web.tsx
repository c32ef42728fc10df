import {useRef} from 'react'
import {ActivityIndicator, StyleSheet, View} from 'react-native'
import type {PullToRefresh as Binding} from './types'
import {usePull} from './usePull'

/** A browser has no pull of its own, so the list is followed by hand; the mark looks as on Android. */
export const PullToRefresh: Binding = props => {
  const {label, refreshing, onRefresh, colors, progressBackgroundColor, children} = props
  const list = useRef<View>(null)
  const pulled = usePull(list, () => !refreshing && onRefresh?.())
  const place = refreshing ? RESTING : pulled
  return (
    <View ref={list} style={styles.fill}>
      {children}
      {place > 0 && (
        <View
          style={[
            styles.mark,
            {backgroundColor: progressBackgroundColor, transform: [{translateY: place - SIZE}]},
          ]}
        >
          <ActivityIndicator
            accessibilityLabel={label}
            size={24}
            color={colors?.[0]}
            animating={refreshing}
            hidesWhenStopped={false}
          />
        </View>
      )}
    </View>
  )
}

const SIZE = 40
const RESTING = 56

const styles = StyleSheet.create({
  fill: {flex: 1, overflow: 'hidden'},
  mark: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    boxShadow: '0 2px 8px #00000033',
    pointerEvents: 'none',
  },
})
