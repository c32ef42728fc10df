import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useGarageGuide} from '@/api/services'
import {useHeaderButton} from '@/components/buttons/HeaderButton'
import {useVehicleChoice} from '@/components/choices/useVehicleChoice'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {NotLoaded} from '@/components/states/NotLoaded'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {RegionScope, useVehicleRegionScope} from '@/stores/region'
import {TopicCard} from './TopicCard'

type Props = NativeStackScreenProps<RootRoutes, 'GarageGuide'>

export default function GarageGuideScreen({route, navigation}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  // The guide tells what was paid for this vehicle, so its currency must be this vehicle's too.
  const {vehicle, isPending} = useVehicleChoice(route.params?.vehicleId, {followsHome: false})
  const region = useVehicleRegionScope(vehicle?.id)
  const {data: guide, isError, refetch} = useGarageGuide(vehicle?.id, !isPending)
  useHeaderButton({
    icon: 'plus-circle',
    labelKey: 'tab_bar.add_service',
    onPress: () => navigation.navigate('AddService', {vehicleId: vehicle?.id}),
  })

  if (!guide) {
    return (
      <Page>
        <NotLoaded isError={isError} refetch={refetch} />
      </Page>
    )
  }
  const {topics = [], last_by_loai = {}} = guide
  return (
    <RegionScope value={region}>
      <Page>
        <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.l + bottom}]}>
          <Text tone="quiet">{t('services.garage_desc')}</Text>
          {topics.map(topic => (
            <TopicCard key={topic.loai} topic={topic} last={last_by_loai[topic.loai]} />
          ))}
        </ScrollView>
      </Page>
    </RegionScope>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.m},
})
