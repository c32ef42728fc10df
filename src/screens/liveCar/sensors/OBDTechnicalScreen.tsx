import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLinkedVehicle} from '@/services/obd/connection/useObdConnection'
import {useLinkedCar} from '../car/useLinkedCar'
import {OBDTechnicalContent} from './OBDTechnicalContent'

type Props = NativeStackScreenProps<RootRoutes, 'OBDTechnical'>

/** For users who want the raw numbers. */
export default function OBDTechnicalScreen({route}: Props) {
  const t = useT()
  const asked = route.params ?? {}
  const car = useLinkedCar(asked.vehicleId ?? 0, asked.vehicleName, 'diagnostics')
  const {vehicleId, vehicleName} = useLinkedVehicle(asked)
  return (
    <Page>
      <TopBar title={t('obd.tech_title')} subtitle={vehicleName} />
      <OBDTechnicalContent key={vehicleId} vehicleId={vehicleId} car={car} />
    </Page>
  )
}
