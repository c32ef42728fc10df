import {type ReactElement, useCallback, useEffect, useMemo, useState} from 'react'
import {SectionList, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {IconButton} from '@/components/buttons/IconButton'
import {Ground} from '@/components/cards/Ground'
import {tell} from '@/components/dialogs/dialogs'
import {SearchInput} from '@/components/form/SearchInput'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {SectionTitle} from '@/components/page/SectionTitle'
import {TopBar} from '@/components/page/TopBar'
import {EmptyView} from '@/components/states/EmptyView'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {type CustomPidCoverage, getObdCustomPidCoverage} from './coverageList'
import {Filters} from './Filters'
import {sectionsOf, type Wanted} from './rows'
import {VehicleRow} from './VehicleRow'

/** The models from which the app reads more than the standard's values, such as the odometer. */
export default function ObdCoverageScreen() {
  const t = useT()
  const {text} = useColors()
  const {bottom, left, right} = useSafeAreaInsets()
  const {coverage, hasFailed, load} = useCoverage()
  const [wanted, setWanted] = useState<Wanted>({name: '', odometer: false, experimental: false})
  const isRoomy = useWindowDimensions().height / useLetterSize() > ROOMY_HEIGHT
  const want = (change: Partial<Wanted>) => setWanted(before => ({...before, ...change}))
  return (
    <Page>
      <TopBar title={t('obd_coverage.title')}>
        <IconButton
          icon="info-circle"
          label={t('obd_coverage.title')}
          color={text}
          onPress={() => tell('obd_coverage.title', 'obd_coverage.hint')}
        />
      </TopBar>
      <View style={[styles.column, {paddingLeft: space.l + left, paddingRight: space.l + right}]}>
        <SearchInput
          placeholder={t('obd_coverage.search_placeholder')}
          value={wanted.name}
          onChangeText={name => want({name})}
        />
        {coverage && <Filters coverage={coverage} wanted={wanted} onChange={want} />}
        {hasFailed ? (
          <ErrorView message={t('obd_coverage.load_error')} onRetry={() => load(true)} />
        ) : coverage ? (
          <Vehicles
            coverage={coverage}
            wanted={wanted}
            footer={isRoomy ? undefined : <Disclaimer />}
          />
        ) : (
          <LoadingView />
        )}
        {(isRoomy || !coverage) && <Disclaimer />}
        <View style={{height: bottom}} />
      </View>
    </Page>
  )
}

/** On a lower screen the disclaimer scrolls with the list, which would have no room above a fixed one. */
const ROOMY_HEIGHT = 600

function Disclaimer() {
  const t = useT()
  return (
    <Text kind="small" tone="quiet">
      {t('obd_coverage.disclaimer')}
    </Text>
  )
}

function useCoverage() {
  const [coverage, setCoverage] = useState<CustomPidCoverage>()
  const [hasFailed, setFailed] = useState(false)
  const load = useCallback((force: boolean) => {
    setFailed(false)
    getObdCustomPidCoverage(force).then(setCoverage, () => setFailed(true))
  }, [])
  useEffect(() => load(false), [load])
  return {coverage, hasFailed, load}
}

type VehiclesProps = {coverage: CustomPidCoverage; wanted: Wanted; footer?: ReactElement}

function Vehicles({coverage, wanted, footer}: VehiclesProps) {
  const t = useT()
  const {background} = useColors()
  const sections = useMemo(() => sectionsOf(coverage.vehicles, wanted), [coverage, wanted])
  return (
    <SectionList
      style={[styles.list, {backgroundColor: background}]}
      sections={sections}
      keyExtractor={({slug}) => slug}
      renderItem={({item}) => <VehicleRow row={item} />}
      renderSectionHeader={({section}) => (
        <Ground color={background} style={styles.make}>
          <SectionTitle>{section.title}</SectionTitle>
        </Ground>
      )}
      stickySectionHeadersEnabled
      keyboardShouldPersistTaps="handled"
      ListFooterComponent={footer}
      ListEmptyComponent={<EmptyView icon="search" title={t('obd_coverage.empty')} />}
    />
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, flex: 1, gap: space.m, paddingTop: space.m},
  list: {flex: 1},
  make: {paddingVertical: space.s},
})
