import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {CloseButton} from '../buttons/CloseButton'
import {space} from '../look'
import {Text} from '../Text'
import {BottomOverlay} from './Overlay'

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
  const {textSecondary} = useColors()
  return (
    <BottomOverlay
      role="dialog"
      aria-label={title}
      visible={visible}
      onClose={onClose}
      onTapBeside={keepsOpen ? undefined : onClose}
      style={tall && styles.tall}
    >
      <View style={styles.bar}>
        <Text role="heading" kind="heading" style={styles.title}>
          {title}
        </Text>
        <CloseButton of={title} color={textSecondary} onPress={onClose} />
      </View>
      {tall ? (
        <View style={styles.fill}>{children}</View>
      ) : (
        <ScrollView
          style={styles.scroll}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          {children}
        </ScrollView>
      )}
    </BottomOverlay>
  )
}

const styles = StyleSheet.create({
  tall: {height: '75%'},
  fill: {flex: 1},
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: space.l,
    paddingRight: space.xs,
    paddingTop: space.s,
  },
  title: {flex: 1},
  scroll: {flexGrow: 0},
  content: {paddingHorizontal: space.l, paddingTop: space.s, gap: space.m},
})
