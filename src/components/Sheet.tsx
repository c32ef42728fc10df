import type {ReactNode} from 'react'
import {Modal, Pressable, ScrollView, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {AboveKeyboard} from '@/platform/keyboard'
import {useColors} from '@/stores/theme'
import {Icon} from './Icon'
import {CONTENT_WIDTH, space, TOUCH, type} from './look'

type Props = {
  visible: boolean
  title: string
  /** The close button, the back key and, unless `keepsOpen`, a tap beside the sheet. */
  onClose(): void
  /** For a sheet with something in it that a stray tap shouldn't lose. */
  keepsOpen?: boolean
  /** For content that scrolls by itself, such as a long list: the sheet has a fixed height. */
  tall?: boolean
  children: ReactNode
}

/** Rises from the bottom edge over the screen that it belongs to. */
export function Sheet({visible, title, onClose, keepsOpen, tall, children}: Props) {
  const colors = useColors()
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  return (
    <Modal
      visible={visible}
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
    >
      <AboveKeyboard style={styles.backdrop}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={keepsOpen ? undefined : onClose}
          tabIndex={-1}
          aria-hidden
        />
        <View
          role="dialog"
          aria-label={title}
          style={[styles.sheet, tall && styles.tall, {backgroundColor: colors.surface}]}
        >
          <View style={styles.bar}>
            <Text role="heading" style={[styles.title, {color: colors.text}]}>
              {title}
            </Text>
            <Pressable
              role="button"
              aria-label={t('common.close')}
              onPress={onClose}
              style={styles.close}
            >
              <Icon name="times" size={18} color={colors.textSecondary} />
            </Pressable>
          </View>
          {tall ? (
            <View style={[styles.fill, {paddingBottom: bottom}]}>{children}</View>
          ) : (
            <ScrollView
              style={styles.scroll}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={[styles.content, {paddingBottom: space.l + bottom}]}
            >
              {children}
            </ScrollView>
          )}
        </View>
      </AboveKeyboard>
    </Modal>
  )
}

const styles = StyleSheet.create({
  backdrop: {flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.6)'},
  sheet: {
    width: '100%',
    maxWidth: CONTENT_WIDTH + 2 * space.xl,
    maxHeight: '90%',
    alignSelf: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
  },
  tall: {height: '75%'},
  fill: {flex: 1},
  bar: {flexDirection: 'row', alignItems: 'center', paddingLeft: space.l, paddingTop: space.s},
  title: {...type.heading, flex: 1},
  close: {
    minWidth: TOUCH + space.s,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scroll: {flexGrow: 0},
  content: {paddingHorizontal: space.l, paddingTop: space.s, gap: space.m},
})
