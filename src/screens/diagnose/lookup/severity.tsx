import {StyleSheet, View} from 'react-native'
import {Glyph, Icon, type IconName, useIconSize} from '@/components/icons/Icon'
import type {DtcInfo} from '@/services/obd/troubleCodes'
import {darkColors, useThemeStore} from '@/stores/theme'

type Severity = NonNullable<DtcInfo['severity']>
type CanDrive = NonNullable<DtcInfo['can_drive']>

/** Worst first. */
export const SEVERITY_COLORS: Readonly<Record<Severity, string>> = {
  critical: darkColors.error,
  warn: darkColors.warning,
  info: '#3B82F6',
}

export const CAN_DRIVE_LOOKS: Readonly<Record<CanDrive, {color: string; icon: IconName}>> = {
  yes: {color: darkColors.success, icon: 'check-circle'},
  caution: {color: darkColors.warning, icon: 'exclamation-triangle'},
  stop: {color: darkColors.error, icon: 'hand-paper'},
}

/** Each has a shape of its own, for whoever doesn't tell the colours apart. */
export function SeverityMark({severity, size = 13}: {severity: Severity; size?: number}) {
  const isDark = useThemeStore(({mode}) => mode === 'dark')
  const color = SEVERITY_COLORS[severity]
  const side = useIconSize(size)
  if (severity !== 'warn') {
    const name = severity === 'critical' ? 'exclamation-triangle' : 'info-circle'
    return <Icon name={name} size={size} color={color} />
  }
  return (
    <View style={[styles.square, {width: side, height: side, backgroundColor: color}]}>
      <Glyph name="exclamation" size={side * 0.7} color={isDark ? '#000000' : '#FFFFFF'} />
    </View>
  )
}

const styles = StyleSheet.create({
  square: {alignItems: 'center', justifyContent: 'center', borderRadius: 2},
})
