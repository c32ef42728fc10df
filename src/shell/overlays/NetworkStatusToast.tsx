import {useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {GroundColor} from '@/components/ink'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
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
  const {ground, border} = isOnline ? ONLINE : OFFLINE
  return (
    <View style={styles.place}>
      <Touch
        role="status"
        aria-live="polite"
        onPress={hide}
        style={[styles.box, {backgroundColor: tint(ground, 0.93), borderColor: border}]}
      >
        <GroundColor value={ground}>
          <Text bold kind="small" color="#ffffff" style={styles.text}>
            {text}
          </Text>
        </GroundColor>
      </Touch>
    </View>
  )
}

const ONLINE = {ground: '#14532d', border: '#22C55E88'}
const OFFLINE = {ground: '#0f172a', border: '#94A3B888'}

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
  text: {textAlign: 'center'},
})
