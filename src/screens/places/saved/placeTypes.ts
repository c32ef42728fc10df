import type {PlaceType, SavedPlace} from '@/api/savedPlaces'
import type {IconName} from '@/components/icons/Icon'
import type {TextKey, Translate} from '@/i18n'

export const PLACE_TYPES: Record<PlaceType, {icon: IconName; color: string; textKey: TextKey}> = {
  home: {icon: 'home', color: '#3B82F6', textKey: 'saved_places.type_home'},
  work: {icon: 'briefcase', color: '#8B5CF6', textKey: 'saved_places.type_work'},
  other: {icon: 'map-marker-alt', color: '#F59E0B', textKey: 'saved_places.type_other'},
}

/** A row of the lists, and what the form is opened for: a place to change, or a new one of that type. */
export type PlaceTarget = {type: PlaceType; place: SavedPlace | null}

/** Home and work have a row also while nobody has said where they are. */
export const fixedRows = (places: readonly SavedPlace[]): PlaceTarget[] =>
  (['home', 'work'] as const).map(type => ({
    type,
    place: places.find(place => place.type === type) ?? null,
  }))

export const otherRows = (places: readonly SavedPlace[]): PlaceTarget[] =>
  places.filter(({type}) => type === 'other').map(place => ({type: 'other', place}))

export const placeLabel = ({type, place}: PlaceTarget, t: Translate): string =>
  (type === 'other' && place?.name) || t(PLACE_TYPES[type].textKey)
