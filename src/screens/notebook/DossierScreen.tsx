import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useVehicleHealth} from '@/api/health'
import {useDossierServices} from '@/api/services'
import {useVehicle} from '@/api/vehicles'
import {Button} from '@/components/buttons/Button'
import {reasonOf} from '@/components/dialogs/dialogs'
import {FormPage, Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useHealthNow} from '@/services/obd/troubleCodes/healthNow'
import {RegionScope, useRegionOfVehicle, useVehicleRegionScope} from '@/stores/region'
import {Figures} from './Figures'
import {Identity} from './Identity'
import {ServiceHistory} from './ServiceHistory'
import {ShareBar} from './ShareBar'

type Props = NativeStackScreenProps<RootRoutes, 'Dossier'>

/** All that a buyer would ask of a vehicle, to show or to send. */
export default function DossierScreen({route, navigation}: Props) {
  const t = useT()
  const vehicleId = route.params?.vehicleId
  const {data, error, isLoading, refetch} = useVehicle(vehicleId)
  const notebook = useDossierServices(vehicleId)
  const health = useHealthNow(vehicleId ?? 0, useVehicleHealth(vehicleId).data)
  const vehicle = data?.vehicle
  useVehicleRegionScope(vehicleId)
  // A sold vehicle has left the list, but still knows its own region.
  const region = useRegionOfVehicle(vehicle)
  const top = <TopBar closes title={t('dossier.title')} />

  if (isLoading || notebook.isLoading) {
    return (
      <Page>
        {top}
        <LoadingView text={t('dossier.loading')} />
      </Page>
    )
  }
  if (!vehicle || !notebook.data) {
    const reason = error ?? notebook.error
    const retry = () => {
      if (!vehicle) refetch()
      if (!notebook.data) notebook.refetch()
    }
    return (
      <Page>
        {top}
        <ErrorView
          message={[t('dossier.error_title'), reason && reasonOf(reason, 'common.error_generic')]
            .filter(Boolean)
            .join('\n')}
          onRetry={vehicleId ? retry : undefined}
        >
          <Button kind="secondary" label={t('common.back')} onPress={navigation.goBack} />
        </ErrorView>
      </Page>
    )
  }

  const told = {vehicle, notebook: notebook.data}
  const score = Number(health?.score?.total ?? health?.health_score ?? Number.NaN)
  const known = Number.isFinite(score) ? score : null
  return (
    <RegionScope value={region}>
      {top}
      <FormPage footer={<ShareBar {...told} link={data?.meta?.share_url} />}>
        <Identity vehicle={vehicle} score={known} />
        <Figures {...told} score={known} />
        <ServiceHistory services={notebook.data.services} />
      </FormPage>
    </RegionScope>
  )
}
