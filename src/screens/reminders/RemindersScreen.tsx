import {type RouteProp, useNavigation, useRoute} from '@react-navigation/native'
import {FlatList, StyleSheet, View} from 'react-native'
import {statusOf} from '@/api/client/client'
import {useReminders, useSeedReminders} from '@/api/reminders'
import {useVehicles} from '@/api/vehicles'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {AddButton, useAddButtonRoom} from '@/components/buttons/AddButton'
import {Button} from '@/components/buttons/Button'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {VehicleChips} from '@/components/choices/VehicleChips'
import {showRefusal, tellResult} from '@/components/dialogs/dialogs'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {EmptyView} from '@/components/states/EmptyView'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {PageWithoutVehicle} from '@/components/states/NoVehicle'
import {useBriefly} from '@/components/useBriefly'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import type {TabRoutes} from '@/navigation/routes'
import {pickActiveVehicle} from '@/region'
import {RegionScope, useVehicleRegionScope} from '@/stores/region'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {CategorySummary} from './list/CategorySummary'
import {EstimatedReminders} from './list/EstimatedReminders'
import {ReminderCard} from './list/ReminderCard'
import {SuggestedReminders} from './list/SuggestedReminders'

export function RemindersScreen() {
  const {vehicleId, choose} = useShownVehicle()
  const region = useVehicleRegionScope(vehicleId)

  if (!vehicleId) return <PageWithoutVehicle />
  return (
    <RegionScope value={region}>
      <Page>
        <VehicleReminders key={vehicleId} vehicleId={vehicleId} onChoose={choose} />
      </Page>
    </RegionScope>
  )
}

/** The vehicle that the screen was opened for, even one that was sold since; else the likeliest one. */
function useShownVehicle() {
  const {params} = useRoute<RouteProp<TabRoutes, 'Management'>>()
  const {data: vehicles} = useVehicles()
  const selected = useSelectedVehicleStore(state => state.selectedVehicleId)
  const [chosen, choose] = useStateFor(params, () => params?.vehicleId)
  const isDeleted = statusOf(useReminders(chosen).error) === 404
  return {
    vehicleId: (!isDeleted && chosen) || pickActiveVehicle(vehicles, [selected])?.id,
    choose,
  }
}

/** Until the list has loaded again, in which what was done has moved down. */
const PLACE_MS = 3000

type Props = {vehicleId: number; onChoose(id: number): void}

function VehicleReminders({vehicleId, onChoose}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const room = useAddButtonRoom()
  const [place, keepPlace] = useBriefly<number>()
  const {data: vehicles = []} = useVehicles()
  const {data, isError, isFetching, refetch} = useReminders(vehicleId)
  const {reminders = [], suggestions = []} = data ?? {}
  const choice = <VehicleChips vehicles={vehicles} selectedId={vehicleId} onSelect={onChoose} />

  if (isError && !data) {
    return (
      <>
        <View style={styles.above}>{choice}</View>
        <ErrorView message={t('reminders.error_load_failed')} onRetry={refetch} />
      </>
    )
  }
  return (
    <>
      <FlatList
        data={reminders}
        keyExtractor={({id}) => String(id)}
        renderItem={({item, index}) => (
          <ReminderCard
            reminder={item}
            vehicleId={vehicleId}
            isNext={index === place}
            onDone={() => keepPlace(index, PLACE_MS)}
          />
        )}
        contentContainerStyle={[styles.list, room]}
        keyboardShouldPersistTaps="handled"
        refreshControl={<Refresh refreshing={isFetching} onRefresh={refetch} />}
        ListHeaderComponent={
          <View style={styles.part}>
            {choice}
            <CategorySummary reminders={reminders} vehicleId={vehicleId} />
            <EstimatedReminders
              reminders={reminders.filter(({cho_xac_nhan}) => cho_xac_nhan)}
              vehicleId={vehicleId}
            />
          </View>
        }
        ListEmptyComponent={isFetching ? <LoadingView /> : <NoReminders vehicleId={vehicleId} />}
        ListFooterComponent={
          <View style={styles.part}>
            <SuggestedReminders suggestions={suggestions} vehicleId={vehicleId} />
            <AdMobBanner />
          </View>
        }
      />
      <AddButton
        quiet
        label={t('reminders.add_title')}
        onPress={() => navigation.navigate('AddReminder', {vehicleId})}
      />
    </>
  )
}

function NoReminders({vehicleId}: {vehicleId: number}) {
  const t = useT()
  const {mutateAsync: seed, isPending} = useSeedReminders()

  const create = useOneAtATime(() =>
    seed(vehicleId).then(
      n => {
        // Another phone may have created them: the list then shows its own.
        if (n) tellResult('reminders.seed_done_title', t('reminders.seed_done_msg', {n}), () => {})
      },
      error => showRefusal(error, 'reminders.error_load_failed'),
    ),
  )
  return (
    <EmptyView icon="bell" title={t('reminders.empty')} subtitle={t('reminders.seed_default_hint')}>
      <Button
        icon="magic"
        label={t('reminders.seed_default_button')}
        busy={isPending}
        onPress={create}
      />
    </EmptyView>
  )
}

const styles = StyleSheet.create({
  list: {
    ...contentWide,
    flexGrow: 1,
    gap: space.m,
    padding: space.l,
  },
  above: {...contentWide, padding: space.l},
  part: {gap: space.m},
})
