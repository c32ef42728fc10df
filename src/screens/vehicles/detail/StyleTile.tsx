import {useState} from 'react'
import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {useT} from '@/i18n'
import {DashboardStylePicker} from '@/screens/liveCar/cockpit/stylePicker/DashboardStylePicker'
import {
  ASK_EVERY_TIME,
  drawnStyle,
  getSelectedDashboardStyleId,
  setSelectedDashboardStyleId,
} from '@/screens/liveCar/cockpit/styles'
import {useKnownToPhone} from '../vehicleUse'
import {Tile} from './Tile'

/** How the vehicle's cockpit looks, and the way to another look. */
export function StyleTile({vehicle}: {vehicle: Vehicle}) {
  const t = useT()
  const [isOpen, open] = useState(false)
  const [id, show] = useKnownToPhone(vehicle.id, getSelectedDashboardStyleId, '')
  const {nameKey, previewColor} = drawnStyle(id)

  function choose(style: string) {
    show(style)
    setSelectedDashboardStyleId(vehicle.id, style)
  }

  return (
    <>
      <Tile
        icon="palette"
        iconColor={previewColor}
        title={t('obd.gauge_theme_entry_title')}
        text={t(id === ASK_EVERY_TIME ? 'obd.dashboard_style_ask_name' : nameKey)}
        onPress={() => open(true)}
      />
      <DashboardStylePicker
        visible={isOpen}
        selectedId={id}
        vehicleName={vehicleName(vehicle)}
        onSelect={choose}
        onClose={() => open(false)}
      />
    </>
  )
}
