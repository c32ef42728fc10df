import {StyleSheet, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Live} from '../aloud/Live'
import {Button} from '../buttons/Button'
import {BottomOverlay} from '../dialogs/Overlay'
import {Icon} from '../icons/Icon'
import {space, tint} from '../look'
import {Text} from '../Text'
import {Pulse} from './Pulse'

type Props = {visible: boolean; hint?: string; onStop(): void}

/** Covers the screen while the phone listens; a tap anywhere ends that. */
export function ListeningSheet({visible, hint, onStop}: Props) {
  const t = useT()
  return (
    <BottomOverlay
      visible={visible}
      onClose={onStop}
      onTapBeside={onStop}
      style={[styles.content, styles.tappedThrough]}
    >
      <Microphone />
      <Live style={styles.texts} aria-live="polite">
        <Text kind="heading">{t('voice.listening')}</Text>
        {!!hint && (
          <Text tone="quiet" centred>
            {hint}
          </Text>
        )}
      </Live>
      <Button kind="secondary" icon="stop" label={t('voice.tap_to_stop')} onPress={onStop} />
    </BottomOverlay>
  )
}

function Microphone() {
  const {primary, primaryText} = useColors()
  return (
    <View style={styles.rings}>
      <Pulse style={[styles.ring, {backgroundColor: tint(primary, 0.25)}]} />
      <Pulse from={0.8} to={1.08} style={[styles.ring, {backgroundColor: tint(primary, 0.45)}]} />
      <View style={[styles.disc, {backgroundColor: primary}]}>
        <Icon name="microphone" size={30} color={primaryText} />
      </View>
    </View>
  )
}

const RING = 96
const DISC = 72

const styles = StyleSheet.create({
  content: {alignItems: 'center', gap: space.l, paddingTop: space.xl, paddingHorizontal: space.xl},
  // A tap beside the button reaches the screen behind the sheet.
  tappedThrough: {pointerEvents: 'box-none'},
  rings: {
    width: RING * 1.35,
    height: RING * 1.35,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  ring: {position: 'absolute', width: RING, height: RING, borderRadius: RING / 2},
  disc: {
    width: DISC,
    height: DISC,
    borderRadius: DISC / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: {alignItems: 'center', gap: space.xs, pointerEvents: 'none'},
})
