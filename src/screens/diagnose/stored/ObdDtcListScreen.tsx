import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {ObdDtcListContent} from './ObdDtcListContent'

type Props = NativeStackScreenProps<RootRoutes, 'ObdDtcList'>

export default function ObdDtcListScreen({route}: Props) {
  const t = useT()
  return (
    <Page>
      <TopBar title={t('obd.report_dtc')} />
      <ObdDtcListContent vehicleId={route.params.vehicleId} />
    </Page>
  )
}
