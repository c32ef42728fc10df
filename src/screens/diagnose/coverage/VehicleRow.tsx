import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {CoveredVehicle} from '@/api/obd'
import {IconButton} from '@/components/buttons/IconButton'
import type {IconName} from '@/components/icons/Icon'
import {Tag} from '@/components/labels/Tag'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {links} from '@/platform/links'
import {useColors} from '@/stores/theme'

export const VehicleRow = memo(({row}: {row: CoveredVehicle}) => {
  const t = useT()
  const {border, primary} = useColors()
  const {specs_url} = row
  const room = {flexBasis: NAME_WIDTH * useLetterSize()}
  return (
    <View style={[styles.row, {borderBottomColor: border}]}>
      <View style={[styles.words, room]}>
        <Text kind="strong" numberOfLines={2}>
          {row.vehicle}
        </Text>
        <Text kind="small" tone="quiet">
          {t('obd_coverage.signal_count', {n: row.signal_count})}
        </Text>
      </View>
      <OdometerBadge row={row} />
      {!!specs_url && (
        <IconButton
          icon="car"
          label={t('obd_coverage.view_specs')}
          color={primary}
          onPress={() => links.open(specs_url).catch(() => {})}
        />
      )}
    </View>
  )
})

type Badge = {icon: IconName; color: string; label: TextKey}
const NO: Badge = {icon: 'minus-circle', color: '#9CA3AF', label: 'obd_coverage.odometer_no'}
const YES: Badge = {icon: 'check-circle', color: '#22C55E', label: 'obd_coverage.odometer_yes'}
const MAYBE: Badge = {
  icon: 'exclamation-triangle',
  color: '#F59E0B',
  label: 'obd_coverage.odometer_experimental',
}

function OdometerBadge({row: {has_odometer, odometer_experimental}}: {row: CoveredVehicle}) {
  const t = useT()
  const {icon, color, label} = !has_odometer ? NO : odometer_experimental ? MAYBE : YES
  return (
    <View
      accessible
      accessibilityHint={
        label === MAYBE.label ? t('obd_coverage.odometer_experimental_note') : undefined
      }
    >
      <Tag icon={icon} color={color} label={t(label)} />
    </View>
  )
}

/** With less room for the name, the badge goes below it. */
const NAME_WIDTH = 130

const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.s,
    paddingVertical: space.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  words: {flexGrow: 1, flexShrink: 1},
})
