import {useMemo, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import type {GpsRoutePoint} from '@/api/trips'
import {Button} from '@/components/buttons/Button'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Card} from '@/components/cards/Card'
import {confirm} from '@/components/dialogs/dialogs'
import {SwitchRow} from '@/components/form/SwitchRow'
import {space} from '@/components/look'
import {RouteMap} from '@/components/routeMap/RouteMap'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {certainOf} from '@/data/drives'
import {MINUTE_MS} from '@/data/durations'
import {type Translate, useT} from '@/i18n'
import {formatNumber} from '@/region'
import {type GpsTripState, WAITING_STOP_MS} from '@/services/gps/recorder'
import {defaultTripState, isInTrip, presentOf} from '@/services/gps/recorder/tripState'
import {useGpsAutoRecordToggle} from '@/services/gps/recorder/useGpsAutoRecordToggle'
import type {useGpsTripState} from '@/services/gps/recorder/useGpsTripState'
import {useColors} from '@/stores/theme'
import {Fact} from '../Fact'
import {Diagnostics} from './Diagnostics'
import {InterruptedTripBanner} from './InterruptedTripBanner'
import {ReadinessChecklist} from './ReadinessChecklist'
import {openAppSettings, orTell, resumeByHand, startByHand, stopByHand} from './recording'
import {StatusBadge} from './StatusBadge'
import {useOtherVehicle} from './useOtherVehicle'

type Props = {vehicleId: number; recorder: ReturnType<typeof useGpsTripState>}

/** Where trips are recorded by hand: what the recorder does, and what it needs. Vehicle 0 is none. */
export function ActiveTripCard({vehicleId, recorder}: Props) {
  const t = useT()
  const autoRecord = useGpsAutoRecordToggle()
  const {tracking, permission, interruptedInfo, routePoints} = recorder
  const state = recorder.tripState ?? defaultTripState
  const {status, paused} = state
  const otherVehicle = useOtherVehicle(vehicleId, recorder)
  const [isStarting, setStarting] = useState(false)

  async function start() {
    // Another tap would have the phone ask everything again.
    if (isStarting) return
    setStarting(true)
    await startByHand(vehicleId, recorder.startTracking)
    // The user may have allowed something meanwhile.
    await recorder.refreshReadiness()
    setStarting(false)
  }

  return (
    <Card style={styles.card}>
      {interruptedInfo && (
        <InterruptedTripBanner
          info={interruptedInfo}
          vehicle={otherVehicle}
          onResume={() => resumeByHand(recorder.resumeInterrupted)}
          onSave={recorder.saveInterrupted}
          onDiscard={() => confirmDiscard(() => orTell(recorder.discardInterrupted))}
        />
      )}
      <View style={styles.status}>
        <StatusBadge status={status} tracking={tracking} paused={paused} />
        {otherVehicle && (
          <Text bold style={styles.name}>
            {otherVehicle}
          </Text>
        )}
        {isStarting && <Spinner />}
      </View>
      <Controls recorder={recorder} state={state} onStart={start} />
      <SwitchRow
        label={t('gps_trips.auto_record_on_obd_connect')}
        value={autoRecord.enabled}
        onChange={autoRecord.toggle}
      />
      {paused && (
        <Text kind="small" tone="warning">
          {t('gps_trips.paused_notice')}
        </Text>
      )}
      {!tracking && <ReadinessChecklist r={permission} />}
      {tracking && (
        <>
          {permission.foreground && !permission.background && (
            <LinkButton
              onward
              icon="exclamation-triangle"
              label={t('gps_trips.foreground_only_warn')}
              onPress={openAppSettings}
            />
          )}
          <Diagnostics state={state} pointCount={routePoints.length} />
          {isInTrip(state) && (
            <View style={styles.figures}>
              <Fact icon="road" text={`${formatNumber(state.distanceKm, 1)} km`} />
              <Fact
                icon="flag-checkered"
                text={t('gps_trips.live_max_speed', {spd: Math.round(state.maxSpeedKmh)})}
              />
            </View>
          )}
          <Hint state={state} />
          {routePoints.length > 0 && <LiveMap route={routePoints} />}
        </>
      )}
    </Card>
  )
}

type ControlsProps = {
  recorder: ReturnType<typeof useGpsTripState>
  state: GpsTripState
  onStart(): void
}

function Controls({recorder, state: {status, paused}, onStart}: ControlsProps) {
  const t = useT()
  const {success, warning} = useColors()
  const {tracking, pause, resume} = recorder
  return (
    <View style={styles.buttons}>
      {tracking && (paused || status !== 'idle') && (
        <Button
          small
          color={paused ? success : warning}
          icon={paused ? 'play' : 'pause'}
          label={t(paused ? 'gps_trips.resume' : 'gps_trips.pause')}
          onPress={() => orTell(paused ? resume : pause)}
          style={styles.button}
        />
      )}
      {tracking ? (
        <Button
          small
          kind="danger"
          icon="stop"
          label={t('gps_trips.btn_stop')}
          onPress={() => orTell(() => stopByHand(recorder))}
          style={styles.button}
        />
      ) : (
        <Button
          icon="play"
          label={t('gps_trips.btn_enable')}
          onPress={onStart}
          style={styles.button}
        />
      )}
    </View>
  )
}

const confirmDiscard = (discard: () => void): void =>
  confirm({
    title: 'gps_trips.discard_trip_title',
    message: 'gps_trips.discard_trip_body',
    action: 'common.delete',
    isDestructive: true,
    onConfirm: discard,
  })

function Hint({state}: {state: GpsTripState}) {
  const t = useT()
  const hint = hintOf(state, t)
  return (
    hint && (
      <Text kind="small" tone="quiet">
        {hint}
      </Text>
    )
  )
}

export function hintOf(state: GpsTripState, t: Translate): string | null {
  const {status, idleStartTs} = state
  if (status === 'idle') return t('gps_trips.hint_waiting_drive')
  if (status === 'waiting_start') return t('gps_trips.hint_movement_detected')
  if (status === 'active') return null
  const left = idleStartTs === null ? 0 : WAITING_STOP_MS - (presentOf(state) - idleStartTs)
  return t('gps_trips.hint_confirming_stop', {min: Math.max(1, Math.ceil(left / MINUTE_MS))})
}

/** The recorder is read again every few seconds; the map hears only of new points. */
function LiveMap({route}: {route: readonly GpsRoutePoint[]}) {
  const {width, height} = useWindowDimensions()
  const length = route.length
  const newest = route.at(-1)?.ts
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same points come as another list each time.
  const points = useMemo(() => certainOf(route).map(({lat, lng}) => ({lat, lng})), [length, newest])
  return <RouteMap live points={points} height={width > height ? 120 : 150} />
}

const styles = StyleSheet.create({
  card: {gap: space.m},
  status: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.s,
    rowGap: space.xs,
  },
  name: {flexShrink: 1},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1, flexBasis: 130, paddingHorizontal: space.s},
  figures: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.l, rowGap: space.xs},
})
