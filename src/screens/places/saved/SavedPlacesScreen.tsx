import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {type SavedPlace, useSavedPlaces} from '@/api/savedPlaces'
import {LinkButton} from '@/components/buttons/LinkButton'
import {space} from '@/components/look'
import {FormPage, Page} from '@/components/page/Page'
import {NotLoaded} from '@/components/states/NotLoaded'
import {useT} from '@/i18n'
import {MenuGroup, MenuItem} from '@/screens/account/profile/Menu'
import {fixedRows, otherRows, PLACE_TYPES, type PlaceTarget, placeLabel} from './placeTypes'
import {SavedPlaceFormModal} from './SavedPlaceFormModal'

/** The places that the live map offers as destinations. */
export default function SavedPlacesScreen() {
  const {data, isError, refetch} = useSavedPlaces()
  if (data) return <Places places={data} />
  return (
    <Page>
      <NotLoaded isError={isError} refetch={refetch} />
    </Page>
  )
}

function Places({places}: {places: readonly SavedPlace[]}) {
  const t = useT()
  const [target, setTarget] = useState<PlaceTarget>()
  const rowOf = (row: PlaceTarget, ifNone?: string) => (
    <MenuItem
      key={row.place?.id ?? row.type}
      icon={PLACE_TYPES[row.type].icon}
      iconColor={PLACE_TYPES[row.type].color}
      label={placeLabel(row, t)}
      detail={row.place ? row.place.addr : ifNone}
      onPress={() => setTarget(row)}
    />
  )
  return (
    <>
      <FormPage>
        <MenuGroup caption={t('saved_places.section_fixed')}>
          {fixedRows(places).map(row => rowOf(row, t('saved_places.not_set')))}
        </MenuGroup>
        <MenuGroup caption={t('saved_places.section_other')}>
          {otherRows(places).map(row => rowOf(row))}
          <View style={styles.add}>
            <LinkButton
              onward
              icon="plus"
              label={t('saved_places.add_other')}
              onPress={() => setTarget({type: 'other', place: null})}
            />
          </View>
        </MenuGroup>
      </FormPage>
      {target && <SavedPlaceFormModal {...target} onClose={() => setTarget(undefined)} />}
    </>
  )
}

const styles = StyleSheet.create({add: {paddingHorizontal: space.l}})
