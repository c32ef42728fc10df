import {type ComponentProps, useCallback, useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {Ground} from '@/components/cards/Ground'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {onceRead} from '@/components/useBriefly'
import {useT} from '@/i18n'
import {flag} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {useColors} from '@/stores/theme'
import {BOX, type Dock} from './dock'

const SHOWN_MS = 6000

const wasSeen = stored('kivo_floating_coachmark_seen', flag)

/**
 * Whether the hint that explains the button is shown: once on each phone, and not on the first visit of Home,
 * where there is enough to look at.
 */
export function useHint(isAtHome: boolean) {
  const [isShown, setShown] = useState(false)
  const hasLooked = useRef(false)

  useEffect(() => {
    if (!isAtHome) return
    let isWanted = hasLooked.current
    if (isWanted) {
      wasSeen.get().then(
        seen => isWanted && seen === null && setShown(true),
        () => {},
      )
    }
    return () => {
      isWanted = false
      hasLooked.current = true
    }
  }, [isAtHome])

  const dismiss = useCallback(() => {
    setShown(false)
    wasSeen.set(true).catch(() => {})
  }, [])
  useEffect(() => {
    if (!isShown) return
    return onceRead(SHOWN_MS, dismiss)
  }, [isShown, dismiss])

  return {isShown: isShown && isAtHome, dismiss}
}

type Props = {
  side: Dock['side']
  /** Moves it with the button. */
  style: ComponentProps<typeof Animated.View>['style']
  onClose(): void
}

/** Says what the button is for. Only its own button takes a tap from what lies below. */
export function Hint({side, style, onClose}: Props) {
  const t = useT()
  const {surface} = useColors()
  const quiet = useTone('quiet')
  return (
    <Animated.View style={[styles.place, styles[side], style]}>
      <Ground role="status" color={surface} style={styles.bubble}>
        <Text kind="small">{t('kivo.floating_hint')}</Text>
      </Ground>
      <Touch label={t('common.close')} onPress={onClose} style={styles.close}>
        <View style={[styles.disc, {backgroundColor: surface}]}>
          <Icon name="times" size={11} color={quiet} />
        </View>
      </Touch>
    </Animated.View>
  )
}

const AMBER = '#F59E0B'
const WIDTH = 190
/** The close button stands on the bubble's corner. */
const OUTSIDE = 19
const GAP = 4

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    width: WIDTH + OUTSIDE,
    paddingTop: OUTSIDE,
    paddingRight: OUTSIDE,
    pointerEvents: 'box-none',
  },
  left: {left: BOX + GAP},
  right: {left: -WIDTH - OUTSIDE - GAP},
  bubble: {
    padding: space.m,
    borderWidth: 1.5,
    borderColor: AMBER,
    borderRadius: radius.m,
    boxShadow: '0 4px 12px #00000040',
    pointerEvents: 'none',
  },
  close: {position: 'absolute', top: 0, right: 0, alignItems: 'center'},
  disc: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: AMBER,
    borderRadius: radius.round,
  },
})
