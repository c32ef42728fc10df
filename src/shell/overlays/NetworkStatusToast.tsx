import {useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {space} from '@/components/look'
import {useBriefly} from '@/components/useBriefly'
import {translate} from '@/i18n'
import {useNetworkStatusStore} from '@/stores/network'
import {Toast} from './Toast'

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
      <Toast {...(isOnline ? ONLINE : OFFLINE)} onPress={hide}>
        {text}
      </Toast>
    </View>
  )
}

const ONLINE = {ground: '#14532d', edge: '#22C55E'}
const OFFLINE = {edge: '#94A3B8'}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 110,
    left: space.l,
    right: space.l,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
