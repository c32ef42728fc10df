import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {useT} from '@/i18n'
import {type Camera, CameraPreview} from '@/platform/pictures'
import {Button} from '../Button'
import {Icon} from '../Icon'
import {useInk} from '../ink'
import {LinkButton} from '../LinkButton'
import {radius, space, type} from '../look'
import {startLiveScan} from './liveScan'

type Props = {
  /** The still is missing when the user took the reading before it was steady. */
  onValue(value: string, still?: string): void
  onBack(): void
}

export function LiveStep({onValue, onBack}: Props) {
  const ink = useInk()
  const t = useT()
  const camera = useRef<Camera>(null)
  const [candidate, setCandidate] = useState('')
  const [timedOut, setTimedOut] = useState(false)

  const onSteady = useEffectEvent(onValue)
  useEffect(
    () =>
      startLiveScan({
        async takeStill() {
          if (!camera.current) throw new Error('The camera is still opening')
          return camera.current.still(0.4)
        },
        onReading: setCandidate,
        onSteady: (reading, still) => onSteady(reading, still),
        onTimeout: () => setTimedOut(true),
      }),
    [],
  )

  return (
    <>
      <View style={styles.preview}>
        <CameraPreview ref={camera} style={StyleSheet.absoluteFill} />
        <View style={[styles.frame, !!candidate && styles.readable]} />
        <View style={styles.strip} aria-live="polite">
          {candidate ? (
            <>
              <Icon name="check-circle" size={20} color={GREEN} />
              <Text style={styles.digits}>{candidate}</Text>
            </>
          ) : (
            <>
              <ActivityIndicator size="small" color={ON_DARK} />
              <Text style={styles.aim}>{t('ocr.live_aim')}</Text>
            </>
          )}
        </View>
      </View>
      <Text
        role="status"
        style={[styles.hint, {color: timedOut ? ink.warning : ink.textSecondary}]}
      >
        {t(timedOut ? 'ocr.live_timeout' : 'ocr.live_hint')}
      </Text>
      <Button
        label={candidate ? t('ocr.use_value', {value: candidate}) : t('ocr.no_value_yet')}
        disabled={!candidate}
        onPress={() => onValue(candidate)}
      />
      <LinkButton label={t('ocr.back_to_photo')} onPress={onBack} />
    </>
  )
}

const GREEN = '#22c55e'
const ON_DARK = '#ffffff'

const styles = StyleSheet.create({
  preview: {
    height: 280,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  frame: {
    width: '78%',
    height: 70,
    borderWidth: 2,
    borderRadius: radius.s,
    borderColor: 'rgba(255,255,255,0.6)',
  },
  readable: {borderColor: GREEN},
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.s,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  digits: {...type.title, letterSpacing: 1, color: ON_DARK},
  aim: {...type.body, color: ON_DARK},
  hint: {...type.small, textAlign: 'center'},
})
