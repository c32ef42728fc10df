import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {useSavedPlaces} from '@/api/savedPlaces'
import {useT} from '@/i18n'
import {GoToPlaceMenu} from './GoToPlaceMenu'
import {type PlaceTarget, placeLabel} from './placeTypes'
import {SavedPlaceFormModal} from './SavedPlaceFormModal'

type Destination = {name: string; lat: number; lng: number}

type Props = {isOpen: boolean; onClose(): void; onSelect(destination: Destination): void}

/** Offers the driver's own places as destinations. */
export function GoToPlace({isOpen, onClose, onSelect}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const [target, setTarget] = useState<PlaceTarget>()
  // The places are loaded only once the menu is open.
  const {data, isFetching, refetch} = useSavedPlaces(isOpen)
  return (
    <>
      <GoToPlaceMenu
        visible={isOpen}
        onClose={onClose}
        loading={!data && isFetching}
        places={data}
        onRetry={refetch}
        onSelect={place => {
          const {type, lat, lng} = place
          onSelect({name: placeLabel({type, place}, t), lat, lng})
        }}
        onEdit={(type, place) => setTarget({type, place})}
        onManage={() => navigation.navigate('SavedPlaces')}
      />
      {target && <SavedPlaceFormModal {...target} onClose={() => setTarget(undefined)} />}
    </>
  )
}
