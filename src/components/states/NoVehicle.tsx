import {useNavigation} from '@react-navigation/native'
import {useVehicles} from '@/api/vehicles'
import {type TextKey, useT} from '@/i18n'
import {Button} from '../buttons/Button'
import {RowButton} from '../buttons/RowButton'
import {Page} from '../page/Page'
import {EmptyView} from './EmptyView'
import {NotLoaded} from './NotLoaded'

type Props = {
  /** A row in a form, in place of the vehicles to choose from. */
  compact?: boolean
  title?: TextKey
  subtitle?: TextKey
}

/** Stands where the records of somebody's vehicles would, and leads to adding the first one. */
export function NoVehicle({
  compact,
  title = 'vehicles.empty_title',
  subtitle = 'home.no_vehicle_desc',
}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const words = {title: t(title), subtitle: t(subtitle)}
  const add = () => navigation.navigate('AddVehicle')
  return compact ? (
    <RowButton icon="car-side" {...words} onPress={add} />
  ) : (
    <EmptyView icon="car-side" {...words}>
      <Button icon="plus" label={t('vehicles.add')} onPress={add} />
    </EmptyView>
  )
}

/** For a screen that is about a vehicle, until there is one: the account's list may be still to come. */
export function PageWithoutVehicle() {
  const {data, isError, refetch} = useVehicles()
  return <Page>{data ? <NoVehicle /> : <NotLoaded isError={isError} refetch={refetch} />}</Page>
}
