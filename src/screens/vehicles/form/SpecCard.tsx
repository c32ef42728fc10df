import {StyleSheet, Text, View} from 'react-native'
import type {VehicleSpec} from '@/api/vehicleSpecs'
import {Icon} from '@/components/Icon'
import {radius, space, tint, type} from '@/components/look'
import {useT} from '@/i18n'
import {l100ToInputRaw, litersToInputRaw, localizeUnits, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'

/** Says what the chosen version has filled in, and what else is known of it. */
export function SpecCard({spec, region}: {spec: VehicleSpec; region: RegionProfile}) {
  const t = useT()
  const {surface, success, text, textSecondary} = useColors()
  const {tank, comb, battery, range_km, drivetrain, seats} = spec
  const inUnits = (line: string) => localizeUnits(line, region)
  const lines = [
    tank && inUnits(t('add_vehicle.spec_tank', {value: litersToInputRaw(tank, region)})),
    comb && inUnits(t('add_vehicle.spec_consumption', {value: l100ToInputRaw(comb, region)})),
    battery && t('add_vehicle.spec_battery', {value: battery}),
    range_km && t('add_vehicle.spec_range', {value: range_km}),
    drivetrain && t('add_vehicle.spec_drivetrain', {value: drivetrain}),
    seats && t('add_vehicle.spec_seats', {value: seats}),
  ]
  return (
    <View style={[styles.card, {backgroundColor: surface, borderColor: tint(success, 0.5)}]}>
      <View style={styles.head}>
        <Icon name="check-circle" size={15} color={success} />
        <Text style={[styles.title, {color: text}]}>{t('add_vehicle.spec_filled')}</Text>
      </View>
      <View style={styles.lines}>
        {lines.map(
          line =>
            line && (
              <Text key={line} style={[type.small, {color: textSecondary}]}>
                {line}
              </Text>
            ),
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s, padding: space.m, borderWidth: 1, borderRadius: radius.control},
  head: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  title: {...type.small, flex: 1, fontWeight: '600'},
  lines: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.l, rowGap: 2},
})
