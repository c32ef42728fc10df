import type {IconName} from '@/components/icons/Icon'
import type {CarStatus} from '@/data/carVerdict'
import type {RangeClassification} from '@/services/obd/troubleCodes/ranges'
import type {SystemKey} from '@/services/obd/troubleCodes/systemHealth'
import {CAN_DRIVE_LOOKS, SEVERITY_COLORS} from '../lookup/severity'

export const LEVEL_COLORS: Readonly<Record<RangeClassification['level'], string>> = {
  ...SEVERITY_COLORS,
  ok: CAN_DRIVE_LOOKS.yes.color,
}

export const STATUS_LOOKS: Readonly<Record<CarStatus, {color: string; icon: IconName}>> = {
  critical: {color: LEVEL_COLORS.critical, icon: 'exclamation-circle'},
  warn: {color: LEVEL_COLORS.warn, icon: 'exclamation-triangle'},
  ok: {color: LEVEL_COLORS.ok, icon: 'check-circle'},
  na: {color: '#9CA3AF', icon: 'minus-circle'},
}

export const SYSTEM_ICONS: Readonly<Record<SystemKey, IconName>> = {
  engine: 'cogs',
  cooling: 'thermometer-half',
  electrical: 'car-battery',
  fuel: 'gas-pump',
}
