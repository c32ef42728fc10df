import dayjs from 'dayjs'
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {Icon} from '@/components/icons/Icon'
import {GroundColor} from '@/components/ink'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {kmToInput} from '@/region'
import {useObdOdometerSuggestion} from '@/services/obd/customPids/useObdOdometer'
import {useFormat, useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'

type Props = {
  vehicleId: number | null | undefined
  currentOdoKm: number | null | undefined
  /** The odometer field's text. */
  inputValue: string
  /** The text for the field, and the exact figure behind it. */
  onFill(text: string, km: number): void
  style?: StyleProp<ViewStyle>
}

/** Stands under an odometer field and fills it with the car's own reading. */
export function ObdOdoSuggestion({vehicleId, currentOdoKm, inputValue, onFill, style}: Props) {
  const t = useT()
  const {primary, surface} = useColors()
  const region = useRegion()
  const {formatKm} = useFormat()
  const reading = useObdOdometerSuggestion(vehicleId)
  if (!reading || reading.km < (currentOdoKm ?? 0)) return null
  const fill = kmToInput(reading.km, region)
  if (!fill || fill === inputValue.trim()) return null

  const ground = tintOn(surface, primary, 0.14)
  return (
    <Touch
      onPress={() => onFill(fill, reading.km)}
      style={[styles.chip, {backgroundColor: ground}, style]}
    >
      <Icon name="bluetooth-b" size={15} color={primary} />
      <GroundColor value={ground}>
        <Text kind="small" bold style={styles.label}>
          {t('odometer.obd_suggestion', {
            km: formatKm(reading.km),
            time: timeOf(reading.timestamp),
          })}
        </Text>
      </GroundColor>
    </Touch>
  )
}

function timeOf(timestamp: number): string {
  const time = dayjs(timestamp)
  return time.format(time.isSame(dayjs(), 'day') ? 'HH:mm' : 'DD/MM HH:mm')
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
    borderRadius: radius.control,
  },
  label: {flex: 1},
})
