import {StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {IconText} from '@/components/icons/IconText'
import {useGround} from '@/components/ink'
import {radius, space, tint, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import type {Position} from './position'

/** How far it is to the next milestone. */
export function PositionBox({position}: {position: Position}) {
  const t = useT()
  const {warning} = useColors()
  const ground = useGround()
  const text = usePositionText(position)
  const {ten: name} = position
  return (
    <Ground
      color={tintOn(ground, warning, 0x18 / 0xff)}
      style={[styles.box, {borderColor: tint(warning, 0x55 / 0xff)}]}
    >
      <IconText kind="strong" icon={name === undefined ? 'search' : 'car-side'} iconColor={warning}>
        {name === undefined
          ? t('maintenance_schedule.manual_odo_title')
          : t('maintenance_schedule.your_vehicle', {ten: name})}
      </IconText>
      <Text>{text}</Text>
      {position.odo != null && position.next_checkpoint == null && (
        <Text tone="quiet">{t('maintenance_schedule.next_checkpoint')}: –</Text>
      )}
    </Ground>
  )
}

function usePositionText({odo: km, next_checkpoint: next, remaining_km}: Position): string {
  const t = useT()
  const {formatKm} = useFormat()
  if (km == null) return t('maintenance_schedule.no_odo')
  const odo = formatKm(km)
  if (next == null) return t('maintenance_schedule.your_position_no_next', {odo})
  return t('maintenance_schedule.your_position', {
    odo,
    km: formatKm(remaining_km ?? 0),
    cp: formatKm(next),
  })
}

const styles = StyleSheet.create({
  box: {gap: space.xs, padding: space.m, borderWidth: 1, borderRadius: radius.m},
})
