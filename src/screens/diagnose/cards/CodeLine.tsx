import {useNavigation} from '@react-navigation/native'
import {useSyncExternalStore} from 'react'
import {StyleSheet, View} from 'react-native'
import {IconButton} from '@/components/IconButton'
import {useTone} from '@/components/ink'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {formatFreezeFrame} from './freezeFrame'

type Props = {
  code: string
  title: string | null
  /** With the moment in which it appeared, where the car has kept that. */
  isConfirmed: boolean
}

/** One code of the car, which leads to all that is known about it. */
export function CodeLine({code, title, isConfirmed}: Props) {
  const t = useT()
  const navigation = useNavigation()
  return (
    <View style={styles.line}>
      <Touch onPress={() => navigation.navigate('DtcLookup', {code})} style={styles.words}>
        <Text tone={title ? 'plain' : 'quiet'}>
          <Span bold>{code}</Span>
          {title && ` — ${title}`}
        </Text>
        <Text kind="small" bold tone="primary">
          {t('obd.dtc_view_detail')} ›
        </Text>
      </Touch>
      {isConfirmed && <FreezeFrameButton code={code} />}
    </View>
  )
}

function FreezeFrameButton({code}: {code: string}) {
  const t = useT()
  const color = useTone('primary')
  const frame = useSyncExternalStore(obdLiveMonitor.onFreezeFrameCaptured, () =>
    obdLiveMonitor.getFreezeFrame(code),
  )
  if (!frame) return null
  const title = t('obd.freeze_frame_title')
  return (
    <IconButton
      icon="camera"
      label={title}
      color={color}
      onPress={() => ask({title, message: formatFreezeFrame(frame, t)})}
    />
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center'},
  words: {flex: 1},
})
