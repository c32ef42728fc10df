import {Pressable, ScrollView, StyleSheet, Text, View} from 'react-native'
import {space, type} from '@/components/look'
import {Overlay} from '@/components/Overlay'
import type {DialogButton} from '@/platform/dialogs'
import {type Palette, useColors} from '@/stores/theme'

type Props = {
  title: string
  message?: string
  buttons: DialogButton[]
  onPress(button: DialogButton): void
  /** The back key. */
  onBack(): void
  onTapBeside?(): void
}

/** The look of every question and notice. */
export function DialogCard({title, message, buttons, onPress, onBack, onTapBeside}: Props) {
  const colors = useColors()
  return (
    <Overlay visible onClose={onBack} onTapBeside={onTapBeside} style={styles.backdrop}>
      <View
        role="alertdialog"
        aria-label={title}
        style={[styles.card, {backgroundColor: colors.surface, borderColor: colors.border}]}
      >
        <ScrollView style={styles.texts} contentContainerStyle={styles.words}>
          <Text role="heading" style={[styles.title, {color: colors.text}]}>
            {title}
          </Text>
          {!!message && (
            <Text style={[styles.message, {color: colors.textSecondary}]}>{message}</Text>
          )}
        </ScrollView>
        {buttons.map((button, place) => (
          <DialogAction
            key={place}
            button={button}
            onPress={() => onPress(button)}
            colors={colors}
          />
        ))}
      </View>
    </Overlay>
  )
}

type ActionProps = {button: DialogButton; onPress(): void; colors: Palette}

function DialogAction({button, onPress, colors}: ActionProps) {
  const color = {cancel: colors.textSecondary, destructive: colors.error, none: colors.primary}[
    button.style ?? 'none'
  ]
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [
        styles.action,
        {borderTopColor: colors.border},
        pressed && {backgroundColor: colors.card},
      ]}
    >
      <Text style={[styles.label, {color, fontWeight: button.style === 'cancel' ? '500' : '700'}]}>
        {button.text}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  backdrop: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: space.xl,
    backgroundColor: '#0000008c',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '90%',
    borderRadius: 18,
    borderWidth: 1,
    overflow: 'hidden',
  },
  texts: {flexGrow: 0},
  words: {padding: 20, gap: space.s},
  title: {fontSize: 17, fontWeight: '800', textAlign: 'center'},
  message: {fontSize: 14, lineHeight: 20, textAlign: 'center'},
  action: {minHeight: 48, justifyContent: 'center', borderTopWidth: 1, paddingHorizontal: space.l},
  label: {...type.body, textAlign: 'center'},
})
