import {PillButton} from '@/components/buttons/PillButton'
import {useT} from '@/i18n'
import {hasFeature} from '@/region'
import {NearbyStations} from './NearbyStations'
import {StationField} from './StationField'
import {useNearbyStations} from './useNearbyStations'
import type {RefuelForm} from './useNewRefuel'

/** Where the fuel was bought: typed, one of the usual places, or one around the phone. */
export function StationSection({form}: {form: RefuelForm}) {
  const t = useT()
  const {draft, change, region, vehicle, refuels} = form
  const {stations, busy, handleFindNearbyInline, clear} = useNearbyStations(vehicle?.id)

  function enter(station: string): void {
    change({station})
    if (!station) clear()
  }

  return (
    <StationField
      value={draft.station}
      onChange={enter}
      refuels={refuels}
      aids={
        hasFeature('nearby_fuel_stations', region) && (
          <PillButton
            icon="location-arrow"
            label={t('add_refuel.nearby_short')}
            text={t('add_refuel.nearby_short')}
            busy={busy}
            onPress={handleFindNearbyInline}
          />
        )
      }
    >
      {stations.length > 0 && (
        <NearbyStations
          stations={stations}
          onChoose={station => {
            change({station})
            clear()
          }}
        />
      )}
    </StationField>
  )
}
