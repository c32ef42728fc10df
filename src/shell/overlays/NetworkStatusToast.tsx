import {useEffect, useRef} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import {radius, space, type} from '@/components/look'
import {useBriefly} from '@/components/useBriefly'
import {translate} from '@/i18n'
import {useNetworkStatusStore} from '@/stores/network'

const SHOWN_MS = 4500

/** Says for a moment that the connection was lost or is back. */
export function NetworkStatusToast() {
  const isOnline = useNetworkStatusStore(state => state.isOnline)
  const seen = useRef(isOnline)
  const [text, show, hide] = useBriefly<string>()

  useEffect(() => {
    if (seen.current === isOnline) return
    seen.current = isOnline
    show(translate(isOnline ? 'network.online_toast' : 'network.offline_toast'), SHOWN_MS)
  }, [isOnline, show])

  if (!text) return null
  return (
    <View style={styles.place}>
      <Pressable
        role="status"
        aria-live="polite"
        onPress={hide}
        style={({pressed}) => [
          styles.box,
          isOnline ? styles.online : styles.offline,
          pressed && styles.pressed,
        ]}
      >
        <Text style={styles.text}>{text}</Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 110,
    left: space.l,
    right: space.l,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  box: {borderRadius: radius.m, borderWidth: 1, paddingVertical: 10, paddingHorizontal: space.l},
  online: {backgroundColor: '#14532dee', borderColor: '#22C55E88'},
  offline: {backgroundColor: '#0f172aee', borderColor: '#94A3B888'},
  pressed: {opacity: 0.85},
  text: {...type.small, fontWeight: '600', color: '#ffffff', textAlign: 'center'},
})
