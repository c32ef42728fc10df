import {StyleSheet} from 'react-native'
import {Icon} from '@/components/icons/Icon'
import {GroundColor, readableOn} from '@/components/ink'
import {radius, space} from '@/components/look'
import {FadeSlideIn} from '@/components/motion/FadeSlideIn'
import {Text} from '@/components/Text'
import {useColors} from '@/stores/theme'
import {Live} from '../aloud/Live'
import type {Toast} from './toast'

/** Floats above the form's footer, and so above the keyboard, and lets touches through. */
export function FormToast({toast}: {toast: Toast | undefined}) {
  const {warning} = useColors()
  if (!toast) return null
  const isSuccess = toast.type === 'success'
  // Dark enough for white letters in the sun.
  const backgroundColor = readableOn(WHITE, isSuccess ? SUCCESS : warning)
  return (
    <FadeSlideIn triggerKey={toast} style={[styles.toast, {backgroundColor}]}>
      <Icon name={isSuccess ? 'check-circle' : 'exclamation-circle'} size={16} color={WHITE} />
      <Live role="status" aria-live="polite" style={styles.words}>
        <GroundColor value={backgroundColor}>
          <Text kind="strong" color={WHITE}>
            {toast.text}
          </Text>
        </GroundColor>
      </Live>
    </FadeSlideIn>
  )
}

const SUCCESS = '#16A34A'
const WHITE = '#ffffff'

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    left: space.l,
    right: space.l,
    bottom: '100%',
    marginBottom: space.xl,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
    borderRadius: radius.m,
    boxShadow: '0 4px 12px #00000040',
    pointerEvents: 'none',
  },
  words: {flex: 1},
})
