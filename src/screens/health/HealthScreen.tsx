import {useRoute} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useVehicles} from '@/api/vehicles'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {NoVehicle} from '@/components/states/NoVehicle'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {HealthCard} from './HealthCard'

/** How every vehicle of the account does, the one asked for first. */
export default function HealthScreen() {
  const t = useT()
  const {params} = useRoute() as {params?: {vehicleId?: number}}
  const {bottom} = useSafeAreaInsets()
  const {data: vehicles, isPending, refetch} = useVehicles()
  const {isRefreshing, refresh} = useRefresh()

  if (isPending) return <LoadingView text={t('health.loading')} />
  if (!vehicles) return <ErrorView message={t('common.error_load')} onRetry={refetch} />
  const isAskedFor = ({id}: {id: number}) => id === params?.vehicleId
  return (
    <Page>
      <ScrollView
        contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        refreshControl={<Refresh refreshing={isRefreshing} onRefresh={refresh} />}
      >
        {vehicles.length === 0 && (
          <NoVehicle title="health.no_vehicles" subtitle="health.no_vehicles_subtitle" />
        )}
        {vehicles.length > 1 && (
          <Text tone="quiet">{t('health.check_subtitle', {count: vehicles.length})}</Text>
        )}
        {[...vehicles.filter(isAskedFor), ...vehicles.filter(one => !isAskedFor(one))].map(
          vehicle => (
            <HealthCard
              key={vehicle.id}
              vehicle={vehicle}
              highlighted={vehicles.length > 1 && isAskedFor(vehicle)}
            />
          ),
        )}
        <View>
          <AdMobBanner />
        </View>
      </ScrollView>
    </Page>
  )
}

/** The list with every vehicle's health and history. */
function useRefresh() {
  const queryClient = useQueryClient()
  const [isRefreshing, setRefreshing] = useState(false)
  async function refresh() {
    setRefreshing(true)
    await queryClient.refetchQueries({queryKey: ['vehicles'], type: 'active'})
    setRefreshing(false)
  }
  return {isRefreshing, refresh}
}

const styles = StyleSheet.create({
  column: {...contentWide, flexGrow: 1, padding: space.l, gap: space.m},
})
