import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Spinner} from '@/components/states/Spinner'
import {useT} from '@/i18n'
import {type Camera, CameraPreview} from '@/platform/pictures'
import type {TextBlock} from '@/recognition/odometerPhoto'
import {useRegion} from '@/stores/region'
import {Live} from '../aloud/Live'
import {Button} from '../buttons/Button'
import {LinkButton} from '../buttons/LinkButton'
import {Icon} from '../icons/Icon'
import {GroundColor} from '../ink'
import {radius, space} from '../look'
import {Text} from '../Text'
import {startLiveScan} from './liveScan'
import {odometerOn} from './reading'

type Props = {
  lastOdometer?: number | null
  /** The still is missing when the user took the reading before it was steady. */
  onValue(value: string, still?: string): void
  onBack(): void
}

export function LiveStep({lastOdometer, onValue, onBack}: Props) {
  const t = useT()
  const region = useRegion()
  const camera = useRef<Camera>(null)
  const [candidate, setCandidate] = useState('')
  const [timedOut, setTimedOut] = useState(false)

  const onSteady = useEffectEvent(onValue)
  const read = useEffectEvent((blocks: readonly TextBlock[]) =>
    odometerOn(blocks, lastOdometer, region),
  )
  useEffect(
    () =>
      startLiveScan({
        async takeStill() {
          if (!camera.current) throw new Error('The camera is still opening')
          return camera.current.still(0.4)
        },
        read: blocks => read(blocks),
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
        <GroundColor value={BLACK}>
          <Live style={styles.strip} aria-live="polite">
            {candidate ? (
              <>
                <Icon name="check-circle" size={20} color={GREEN} />
                <Text kind="title" color={WHITE} style={styles.digits}>
                  {candidate}
                </Text>
              </>
            ) : (
              <>
                <Spinner aria-hidden color={WHITE} />
                <Text color={WHITE} style={styles.aim}>
                  {t('ocr.live_aim')}
                </Text>
              </>
            )}
          </Live>
        </GroundColor>
      </View>
      <Text role="status" tone={timedOut ? 'warning' : 'quiet'} centred>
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
const WHITE = '#ffffff'
const BLACK = '#000000'

const styles = StyleSheet.create({
  preview: {
    height: 280,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
    overflow: 'hidden',
    backgroundColor: BLACK,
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
  digits: {letterSpacing: 1},
  aim: {flexShrink: 1},
})
