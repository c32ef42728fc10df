import dayjs from 'dayjs'
import {useSyncExternalStore} from 'react'
import {Pressable, type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native'
import {Icon} from '@/components/Icon'
import {radius, space, TOUCH, tintOn, type} from '@/components/look'
import {DAY_MS} from '@/data/durations'
import {useT} from '@/i18n'
import {formatKm, kmToInput, type RegionProfile} from '@/region'
import {
  getObdOdometer,
  type ObdOdometerReading,
  subscribeObdOdometer,
} from '@/services/obd/customPids/odometer'
import {useColors} from '@/stores/theme'

/** What the car last said of itself, unless that is more than a day ago. */
export function useObdOdometerSuggestion(
  vehicleId: number | null | undefined,
): ObdOdometerReading | null {
  const reading = useSyncExternalStore(subscribeObdOdometer, () =>
    getObdOdometer(vehicleId ?? null),
  )
  return reading && Date.now() - reading.timestamp <= DAY_MS ? reading : null
}

type Props = {
  vehicleId: number | null | undefined
  region: RegionProfile
  currentOdoKm: number | null | undefined
  /** The odometer field's text. */
  inputValue: string
  /** The text for the field, and the exact figure behind it. */
  onFill(text: string, km: number): void
  style?: StyleProp<ViewStyle>
}

/** Stands under an odometer field and fills it with the car's own reading. */
export function ObdOdoSuggestion({
  vehicleId,
  region,
  currentOdoKm,
  inputValue,
  onFill,
  style,
}: Props) {
  const t = useT()
  const {primary, surface, text} = useColors()
  const reading = useObdOdometerSuggestion(vehicleId)
  if (!reading || reading.km < (currentOdoKm ?? 0)) return null
  const fill = kmToInput(reading.km, region)
  if (!fill || fill === inputValue.trim()) return null

  return (
    <Pressable
      role="button"
      onPress={() => onFill(fill, reading.km)}
      style={({pressed}) => [
        styles.chip,
        {backgroundColor: tintOn(surface, primary, 0.14)},
        pressed && styles.pressed,
        style,
      ]}
    >
      <Icon brand name="bluetooth-b" size={15} color={primary} />
      <Text style={[styles.label, {color: text}]}>
        {t('odometer.obd_suggestion', {
          km: formatKm(reading.km, region),
          time: timeOf(reading.timestamp),
        })}
      </Text>
    </Pressable>
  )
}

function timeOf(timestamp: number): string {
  const time = dayjs(timestamp)
  return time.format(time.isSame(dayjs(), 'day') ? 'HH:mm' : 'DD/MM HH:mm')
}

const styles = StyleSheet.create({
  chip: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
    borderRadius: radius.control,
  },
  pressed: {opacity: 0.7},
  label: {...type.small, flex: 1, fontWeight: '600'},
})
