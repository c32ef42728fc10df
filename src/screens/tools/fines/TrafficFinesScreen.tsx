import {useMemo, useState} from 'react'
import {FlatList, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {type TrafficFine, useTrafficFines, type VehicleType, type ViolationGroup} from '@/api/fines'
import {useVehicles} from '@/api/vehicles'
import {SearchInput} from '@/components/form/SearchInput'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {FineCard} from './FineCard'
import {FineFilters} from './FineFilters'
import {finesFor} from './search'

/** What an offence costs, found by the words that drivers use. */
export default function TrafficFinesScreen() {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data, isLoading, isError, refetch} = useTrafficFines()
  const [chosen, setVehicle] = useState<VehicleType | ''>()
  const {data: owned = []} = useVehicles()
  const isRider = owned.length > 0 && owned.every(({is_motorbike}) => is_motorbike)
  const vehicle = chosen ?? (isRider ? 'xe_may' : '')
  const [group, setGroup] = useState<ViolationGroup | ''>('')
  const [search, setSearch] = useState('')

  const found = useMemo(() => {
    const offered = (data ?? []).filter(
      ({loai_xe, nhom}) => (!vehicle || loai_xe === vehicle) && (!group || nhom === group),
    )
    return finesFor(search, offered)
  }, [data, vehicle, group, search])

  return (
    <Page>
      <TopBar title={t('traffic_fines.title')} />
      <FlatList
        data={found}
        keyExtractor={({id}) => String(id)}
        renderItem={renderFine}
        // A new search draws all of these at once.
        initialNumToRender={5}
        windowSize={3}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.list, {paddingBottom: space.xl + bottom}]}
        ListHeaderComponent={
          <View style={styles.head}>
            <Text tone="quiet">{t('traffic_fines.hint')}</Text>
            <SearchInput
              placeholder={t('traffic_fines.search_placeholder')}
              value={search}
              onChangeText={setSearch}
            />
            <FineFilters
              vehicle={vehicle}
              group={group}
              onVehicle={setVehicle}
              onGroup={setGroup}
            />
            {isLoading && <LoadingView />}
            {isError && <ErrorView message={t('common.error_load')} onRetry={refetch} />}
            {!isLoading && !isError && !found.length && (
              <Text tone="quiet" style={styles.nothing}>
                {t('traffic_fines.no_results')}
              </Text>
            )}
          </View>
        }
        ListFooterComponent={
          found.length ? (
            <Text kind="small" tone="quiet" style={styles.disclaimer}>
              {t('traffic_fines.disclaimer')}
            </Text>
          ) : null
        }
      />
    </Page>
  )
}

const renderFine = ({item}: {item: TrafficFine}) => <FineCard fine={item} />

const styles = StyleSheet.create({
  list: {padding: space.l, gap: space.m},
  head: {...contentWide, gap: space.m},
  nothing: {padding: space.xl, textAlign: 'center'},
  disclaimer: {...contentWide, fontStyle: 'italic'},
})
