import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useStore} from 'zustand'
import {Segments} from '@/components/choices/Segments'
import {SwitchRow} from '@/components/form/SwitchRow'
import {WordsFor} from '@/components/fuelWords'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import type {ConnectedVehicle} from '@/services/obd/connection/connection'
import {useObdConnection} from '@/services/obd/connection/useObdConnection'
import {AdapterRow} from './AdapterRow'
import {ClassicAdapters} from './ClassicAdapters'
import {ObdConnectionGuide} from './guide/ObdConnectionGuide'
import {OtherWays} from './OtherWays'
import {PairingBox} from './PairingBox'
import {SearchStatus} from './SearchStatus'
import {createSetup} from './setup'
import {usePairing} from './usePairing'

type Props = NativeStackScreenProps<RootRoutes, 'OBDSetup'>

/** Opened once more with other parameters, such as by a tag, it begins anew. */
export default function OBDSetupScreen(props: Props) {
  return <Setup key={JSON.stringify(props.route.params)} {...props} />
}

function Setup({route: {params = {}}, navigation}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const leave = useLeaveScreen()
  const {vehicleId = 0, vehicleName = '', purpose = 'trip', highlightBuyCta} = params
  const {connectionState} = useObdConnection(vehicleId, vehicleName, purpose)
  const [setup] = useState(() => createSetup(params, showCar))
  const own = usePairing(vehicleId, vehicleName, setup)
  const {mode, showAll} = useStore(setup.store)
  const {foundDevices} = useStore(setup.search)
  const isBusy = connectionState !== 'disconnected'

  useEffect(setup.open, [])
  useEffect(() => navigation.addListener('focus', setup.showLinked), [navigation, setup])

  function showCar({id, name}: ConnectedVehicle, deviceName: string) {
    const {routes} = navigation.getState()
    if (!navigation.isFocused()) {
      // A cockpit opened meanwhile shows the car by itself. Any other screen stays in front.
      if (routes.at(-1)?.name === 'OBDDashboard') leave()
      return
    }
    const named = {vehicleId: id, vehicleName: name, deviceName}
    if (purpose === 'diagnostics') return navigation.replace('ObdSystemHealth', named)
    // The cockpit that led here goes on with the car; a second one would keep the phone awake under it.
    const isFromCockpit = routes.at(-2)?.name === 'OBDDashboard'
    const show = isFromCockpit ? navigation.popTo : navigation.replace
    show('OBDDashboard', named)
  }

  return (
    <Page>
      <TopBar title={t('obd.setup_title')} subtitle={vehicleName} />
      <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
        <Segments
          choices={[
            {id: 'ble', label: t('obd.connect_mode_ble')},
            {id: 'classic', label: t('obd.connect_mode_classic')},
          ]}
          selectedId={mode}
          onSelect={choice => !isBusy && setup.showMode(choice)}
        />
        {mode === 'ble' ? (
          foundDevices.map(({id, name}) => (
            <AdapterRow
              key={id}
              setup={setup}
              adapter={{transport: 'ble', id, name}}
              isBusy={isBusy}
            />
          ))
        ) : (
          <ClassicAdapters setup={setup} isBusy={isBusy} />
        )}
        <SearchStatus setup={setup} />
        {mode === 'ble' && (
          <SwitchRow
            label={t('obd.show_all_devices')}
            value={showAll}
            onChange={all => !isBusy && setup.setShowAll(all)}
          />
        )}
        {/* Only once the pairing is read: its box would push the rest down. */}
        {own.pairing !== undefined && (
          <>
            <PairingBox {...own} />
            <WordsFor vehicleId={vehicleId}>
              <ObdConnectionGuide mode={mode} highlightBuyCta={highlightBuyCta} />
            </WordsFor>
            <OtherWays {...params} />
          </>
        )}
      </ScrollView>
    </Page>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.m},
})
