import {useT} from '@/i18n'
import type {DrivingScore} from '@/services/drivingScore/drivingScore'
import {Fact} from './Fact'

type Props = Pick<DrivingScore, 'harshBrakeCount' | 'harshAccelCount' | 'corneringCount'>

/** How often harsh driving cost points, each kind only when it happened. */
export function HarshFacts({harshBrakeCount, harshAccelCount, corneringCount}: Props) {
  const t = useT()
  return (
    <>
      {harshBrakeCount > 0 && (
        <Fact
          icon="exclamation-triangle"
          text={t('gps_trips.harsh_brake_count', {n: harshBrakeCount})}
        />
      )}
      {harshAccelCount > 0 && (
        <Fact icon="bolt" text={t('gps_trips.harsh_accel_count', {n: harshAccelCount})} />
      )}
      {corneringCount > 0 && (
        <Fact icon="directions" text={t('gps_trips.sharp_corner_count', {n: corneringCount})} />
      )}
    </>
  )
}
