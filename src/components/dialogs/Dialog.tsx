import type {ReactNode} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {CONTENT_WIDTH, radius, space} from '../look'
import {Text} from '../Text'
import {Overlay} from './Overlay'

type Props = {
  title: string
  subtitle?: string
  /** The back key and, unless `keepsOpen`, a tap beside the dialog. */
  onClose(): void
  /** For a dialog with something in it that a stray tap shouldn't lose. */
  keepsOpen?: boolean
  children: ReactNode
}

/** A small window over the middle of a screen, for a few fields or rows. */
export function Dialog({title, subtitle, onClose, keepsOpen, children}: Props) {
  const {surface, border} = useColors()
  return (
    <Overlay
      visible
      onClose={onClose}
      onTapBeside={keepsOpen ? undefined : onClose}
      style={styles.screen}
    >
      <Ground
        role="dialog"
        aria-label={title}
        color={surface}
        style={[styles.box, {borderColor: border}]}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          <Text role="heading" kind="heading">
            {title}
          </Text>
          {!!subtitle && <Text tone="quiet">{subtitle}</Text>}
          {children}
        </ScrollView>
      </Ground>
    </Overlay>
  )
}

const styles = StyleSheet.create({
  screen: {alignItems: 'center', justifyContent: 'center', padding: space.l},
  box: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    maxHeight: '100%',
    borderWidth: 1,
    borderRadius: radius.l,
  },
  content: {padding: space.l, gap: space.m},
})
