import type {ComponentProps} from 'react'
import {StyleSheet, View} from 'react-native'
import type {PlaceType, SavedPlace} from '@/api/savedPlaces'
import {IconButton} from '@/components/buttons/IconButton'
import {LinkButton} from '@/components/buttons/LinkButton'
import {space} from '@/components/look'
import {ErrorView} from '@/components/states/ErrorView'
import {Spinner} from '@/components/states/Spinner'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {DarkDialog} from '../DarkDialog'
import {PlaceRow} from './PlaceRow'
import {fixedRows, otherRows, PLACE_TYPES, type PlaceTarget, placeLabel} from './placeTypes'

type Choices = {
  onSelect(place: SavedPlace): void
  /** Opens the form, for a new place where there is none. */
  onEdit(type: PlaceType, place: SavedPlace | null): void
}

type Props = Choices & {
  visible: boolean
  onClose(): void
  loading: boolean
  /** Undefined when they couldn't be loaded. */
  places: readonly SavedPlace[] | undefined
  onRetry(): void
  onManage(): void
}

export function GoToPlaceMenu({visible, onClose, onManage, ...list}: Props) {
  const t = useT()
  /** Every choice closes the menu first. */
  const closing =
    <Told extends unknown[]>(choose: (...told: Told) => void) =>
    (...told: Told) => {
      onClose()
      choose(...told)
    }
  return (
    <DarkDialog visible={visible} title={t('go_to_place.title')} onClose={onClose}>
      <Places {...list} onSelect={closing(list.onSelect)} onEdit={closing(list.onEdit)} />
      <Row isApart icon="cog" label={t('go_to_place.manage')} onPress={closing(onManage)} />
      <LinkButton label={t('common.cancel')} onPress={onClose} />
    </DarkDialog>
  )
}

type PlacesProps = Choices & Pick<Props, 'loading' | 'places' | 'onRetry'>

function Places({loading, places, onRetry, onSelect, onEdit}: PlacesProps) {
  const t = useT()
  if (loading) return <Spinner style={styles.waiting} />
  // An empty list would invite the driver to enter home once more.
  if (!places) return <ErrorView message={t('common.error_load')} onRetry={onRetry} />
  return (
    <View>
      {[...fixedRows(places), ...otherRows(places)].map(row => (
        <Place key={row.place?.id ?? row.type} row={row} onSelect={onSelect} onEdit={onEdit} />
      ))}
      <Row icon="plus" label={t('saved_places.add_other')} onPress={() => onEdit('other', null)} />
    </View>
  )
}

/** A tap drives to the place; the pen changes it. */
function Place({row, onSelect, onEdit}: Choices & {row: PlaceTarget}) {
  const t = useT()
  const {textSecondary} = useColors()
  const {type, place} = row
  const label = placeLabel(row, t)
  return (
    <PlaceRow
      {...PLACE_TYPES[type]}
      label={label}
      address={place ? place.addr : t('saved_places.not_set')}
      onPress={() => (place ? onSelect(place) : onEdit(type, null))}
    >
      {place && (
        <IconButton
          icon="pen"
          label={`${t('common.edit')}: ${label}`}
          color={textSecondary}
          onPress={() => onEdit(type, place)}
        />
      )}
    </PlaceRow>
  )
}

type RowProps = Pick<ComponentProps<typeof PlaceRow>, 'icon' | 'label' | 'onPress'> & {
  isApart?: boolean
}

/** What the menu offers beside the places. */
function Row({isApart, ...row}: RowProps) {
  const {textSecondary, border} = useColors()
  return (
    <View style={isApart && [styles.apart, {borderTopColor: border}]}>
      <PlaceRow {...row} color={textSecondary} />
    </View>
  )
}

const styles = StyleSheet.create({
  waiting: {height: 120},
  apart: {paddingTop: space.s, borderTopWidth: StyleSheet.hairlineWidth},
})
