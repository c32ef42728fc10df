import {useIsFocused} from '@react-navigation/native'
import {useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {useDeviceSessions} from '@/api/deviceSessions'
import {useGpsTrackingLock} from '@/api/trips'
import {Card} from '@/components/cards/Card'
import {LineIcon} from '@/components/icons/LineIcon'
import {space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {translate, useT} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {useColors} from '@/stores/theme'

const AMBER = '#f59e0b'

type Props = {vehicleId: number; isRecording: boolean}

/**
 * Which phone records the vehicle's trips: this one only while its recorder runs. A dialog tells when another
 * phone has taken over.
 */
export function GpsPrimaryBanner({vehicleId, isRecording}: Props) {
  const t = useT()
  const {textSecondary} = useColors()
  const {data: lock, isStale} = useGpsTrackingLock(vehicleId)
  const holder = lock?.holder_device_id
  const {data: phones} = useDeviceSessions({enabled: !!holder})
  const here = phones?.find(({is_current}) => is_current)?.device_id
  const name = lock?.holder_device_name
  const isHere = !!here && holder === here
  // Behind the cockpit it would cover what whoever drives must see.
  const isInFront = useIsFocused()
  // What was kept from the last visit of the screen may no longer be true.
  useNoticeOnce(isInFront && here && !isHere && !isStale ? holder : null, name)

  // A killed recorder leaves its claim behind.
  if (!here || !holder || (isHere && !isRecording)) return null
  return (
    <Card style={[styles.card, isHere && {borderColor: tint(AMBER, 1 / 3)}]}>
      <LineIcon name="star" size={14} color={isHere ? AMBER : textSecondary} />
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          {t('gps_trips.primary_device_label')}
        </Text>
        <Text bold>
          {isHere ? t('gps_trips.primary_is_this') : name || t('gps_trips.primary_none')}
        </Text>
      </View>
    </Card>
  )
}

/** Tells of each other phone once. */
function useNoticeOnce(holder: string | null | undefined, name: string | null | undefined): void {
  const noticed = useRef<string>(undefined)
  useEffect(() => {
    if (!holder || holder === noticed.current) return
    noticed.current = holder
    ask({
      title: translate('gps_trips.primary_switch_title'),
      message: translate('gps_trips.primary_switch_body', {
        name: name || translate('gps_trips.primary_none'),
      }),
      buttons: [{text: translate('common.ok')}],
    })
  }, [holder, name])
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', gap: space.m, padding: space.m},
  words: {flex: 1},
})
