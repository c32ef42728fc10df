import {useLayoutEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Text} from '../Text'
import {openWindow, useAnnouncer} from './announce'

/**
 * Says what is announced, once in every window. Android reads out only a text that changes in a view that
 * already stood there, so this one always stands, unseen.
 */
export function LiveRegion() {
  const [window] = useState(() => ({}))
  useLayoutEffect(() => openWindow(window), [window])
  const said = useAnnouncer(state => (state.window === window ? state.said : undefined))
  const wanted = said?.urgency === 'polite' ? 'polite' : 'assertive'
  return (
    <View style={styles.place}>
      {(['polite', 'assertive'] as const).map(manner => (
        <Text key={manner} accessibilityLiveRegion={manner} style={styles.words}>
          {manner === wanted && said?.text}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  // Not hidden, not empty and not transparent as a whole: the phone skips such views.
  place: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 2,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  words: {height: 1, fontSize: 1, lineHeight: 1, color: 'transparent'},
})
