import type {ReactNode} from 'react'
import {
  Modal,
  Pressable,
  type StyleProp,
  StyleSheet,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import {useCloseWhenCovered} from '@/navigation/useCloseWhenCovered'
import {useUnsavedWindow} from '@/navigation/useUnsaved'
import {AboveKeyboard} from '@/platform/keyboard'
import {useColors} from '@/stores/theme'
import {LiveRegion} from '../aloud/LiveRegion'
import {Ground} from '../cards/Ground'
import {OnTyped} from '../form/onTyped'
import {CONTENT_WIDTH, radius, space, tint} from '../look'
import {useWindowInsets} from '../page/RoomBelow'
import {TapShield, useTapShield} from './TapShield'

type Props = {
  visible: boolean
  /** Called by the back key, after a question if something was typed that a tap beside mustn't lose. */
  onClose(): void
  onTapBeside?(): void
  /** Comes up from below; otherwise it fades in. */
  slides?: boolean
  /** Places the content, and says how dark the screen behind it gets. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Stands over the whole screen, which stays visible behind it. */
export function Overlay({visible, onClose, onTapBeside, slides, style, children}: Props) {
  useCloseWhenCovered(visible, onClose)
  useTapShield(visible)
  const {keep, drop} = useUnsavedWindow(visible)
  return (
    <Modal
      visible={visible}
      transparent
      statusBarTranslucent
      animationType={slides ? 'slide' : 'fade'}
      onRequestClose={() => drop(onClose)}
    >
      <AboveKeyboard style={[styles.screen, style]}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={onTapBeside}
          tabIndex={-1}
          aria-hidden
        />
        <OnTyped value={onTapBeside ? undefined : keep}>{children}</OnTyped>
        <LiveRegion />
        <TapShield />
      </AboveKeyboard>
    </Modal>
  )
}

/** An overlay that rises from the bottom edge. */
export function BottomOverlay({
  visible,
  onClose,
  onTapBeside,
  style,
  ...panel
}: Omit<Props, 'children'> & ViewProps) {
  const {surface} = useColors()
  const {bottom} = useWindowInsets()
  return (
    <Overlay visible={visible} onClose={onClose} onTapBeside={onTapBeside} style={styles.atBottom}>
      <Ground
        color={surface}
        style={[styles.panel, {paddingBottom: space.l + bottom}, style]}
        {...panel}
      />
    </Overlay>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: tint('#000000', 0.6)},
  atBottom: {justifyContent: 'flex-end'},
  panel: {
    width: '100%',
    maxWidth: CONTENT_WIDTH + 2 * space.xl,
    maxHeight: '90%',
    alignSelf: 'center',
    borderTopLeftRadius: radius.l,
    borderTopRightRadius: radius.l,
  },
})
