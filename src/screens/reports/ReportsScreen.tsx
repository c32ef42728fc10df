import {ScrollView, StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {statusOf} from '@/api/client/client'
import {useReportYears, useYearReport} from '@/api/reports'
import {useVehicle, useVehicles, type Vehicle} from '@/api/vehicles'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {PeriodBar} from '@/components/choices/PeriodBar'
import {Segments} from '@/components/choices/Segments'
import {swipeBetween} from '@/components/choices/swipe'
import {VehicleChips} from '@/components/choices/VehicleChips'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {NotLoaded} from '@/components/states/NotLoaded'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {pickActiveVehicle} from '@/region'
import {marketToday} from '@/region/day'
import {RegionScope, useRegionOfVehicle, useVehicleRegionScope} from '@/stores/region'
import {fmtPeriodLabel} from './period/days'
import {PeriodReportContent} from './period/PeriodReportContent'
import {type PeriodView, usePeriodView} from './period/usePeriodView'
import {useReportChoice} from './useReportChoice'
import {YearDropdown} from './YearDropdown'
import {ReportContent} from './year/ReportContent'

/** What each vehicle costs, by month, quarter or year. */
export default function ReportsScreen() {
  const t = useT()
  const {data: vehicles, isError, refetch} = useVehicles()
  return (
    <Page>
      {!vehicles ? (
        <NotLoaded isError={isError} refetch={refetch} />
      ) : vehicles.length ? (
        <Reports vehicles={vehicles} />
      ) : (
        <Text tone="quiet" style={styles.nothing}>
          {t('reports.no_vehicle')}
        </Text>
      )}
    </Page>
  )
}

/** The vehicle that was asked for, even one that was sold since; else the likeliest one. */
function useReportedVehicle(inUse: Vehicle[], asked: number | undefined) {
  const listed = inUse.find(({id}) => id === asked)
  const query = useVehicle(listed ? undefined : asked)
  const sold = listed ? undefined : query.data?.vehicle
  const isDeleted = statusOf(query.error) === 404
  return {
    vehicle: listed ?? sold ?? (!asked || isDeleted ? pickActiveVehicle(inUse) : undefined),
    vehicles: sold ? [...inUse, sold] : inUse,
    query,
  }
}

function Reports({vehicles: inUse}: {vehicles: Vehicle[]}) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {vehicleId, kind, year: chosen, at, choose} = useReportChoice()
  const {vehicle, vehicles, query} = useReportedVehicle(inUse, vehicleId)
  useVehicleRegionScope(vehicle?.id)
  const region = useRegionOfVehicle(vehicle)
  const today = marketToday(region)
  const thisYear = Number(today.slice(0, 4))
  const years = useReportYears(vehicle?.id, thisYear)
  const year = chosen ?? thisYear
  const isYear = kind === 'year'
  const room = {flexBasis: 200 * useLetterSize()}
  const yearly = useYearReport(isYear ? vehicle?.id : undefined, year)
  const period = usePeriodView({vehicle, kind, initialAt: at, today, firstYear: years.at(-1)})
  const report = isYear ? yearly : period.query
  const {data, isFetching, isError, refetch} = vehicle ? report : {...query, data: undefined}

  return (
    <RegionScope value={region}>
      <ScrollView
        contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        refreshControl={<Refresh refreshing={isFetching && !!data} onRefresh={refetch} />}
      >
        <View style={styles.choices}>
          <View style={[styles.vehicles, room, isYear && styles.besideYear]}>
            <VehicleChips
              evenOne
              vehicles={vehicles}
              selectedId={vehicle?.id}
              onSelect={id => choose({vehicleId: id})}
            />
          </View>
          {isYear && (
            <YearDropdown years={years} selected={year} onSelect={one => choose({year: one})} />
          )}
        </View>
        <Segments
          choices={[
            {id: 'month', label: t('reports.period_month')},
            {id: 'quarter', label: t('reports.period_quarter')},
            {id: 'year', label: t('reports.period_year')},
          ]}
          selectedId={kind}
          onSelect={chosen => choose({kind: chosen})}
        />
        {!isYear && <Period view={period} vehicles={vehicles} />}
        {!data && <NotLoaded isError={isError} refetch={refetch} />}
        {isYear && yearly.data && vehicle && (
          <ReportContent report={yearly.data} vehicle={vehicle} year={year} />
        )}
        <AdMobBanner />
      </ScrollView>
    </RegionScope>
  )
}

/** The periods before and after it are a tap or a swipe away, also while it couldn't be loaded. */
function Period({view, vehicles}: {view: PeriodView; vehicles: Vehicle[]}) {
  const t = useT()
  const {query, report, shown, start, previous, next, go} = view
  const label = fmtPeriodLabel(shown.kind, start, t)
  return (
    <GestureDetector gesture={swipeBetween({previous, next, go})} touchAction="pan-y">
      <View style={[styles.period, query.isPlaceholderData && styles.before]}>
        <PeriodBar
          label={label}
          note={report?.status === 'partial' ? t('reports.period_partial_badge') : undefined}
          previous={previous}
          next={next}
          nameOf={day => fmtPeriodLabel(shown.kind, day, t)}
          onPress={go}
        />
        {report && (
          <PeriodReportContent
            report={report}
            vehicle={vehicles.find(({id}) => id === shown.vehicleId)}
            label={label}
          />
        )}
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  nothing: {margin: 'auto', padding: space.xl, textAlign: 'center'},
  column: {...contentWide, flexGrow: 1, padding: space.l, gap: space.m},
  choices: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', rowGap: space.s},
  vehicles: {flexGrow: 1, flexShrink: 1},
  // Chips scroll past the end of their row, where the year stands.
  besideYear: {paddingRight: space.l, marginRight: space.s},
  period: {flexGrow: 1, gap: space.m},
  before: {opacity: 0.4},
})
