import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {
  type DeviceSession,
  useDeviceSessions,
  useSignOutDevice,
  useSignOutOthers,
} from '@/api/deviceSessions'
import {Button} from '@/components/buttons/Button'
import {confirm, showRefusal} from '@/components/dialogs/dialogs'
import {showSuccess} from '@/components/form/SuccessPulse'
import {formWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {Refresh} from '@/components/page/Refresh'
import {TopBar} from '@/components/page/TopBar'
import {EmptyView} from '@/components/states/EmptyView'
import {Notice} from '@/components/states/Notice'
import {NotLoaded} from '@/components/states/NotLoaded'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {DeviceCard} from './DeviceCard'

/** Where the account is signed in. */
export default function DevicesScreen() {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data, isError, isFetching, refetch} = useDeviceSessions()
  return (
    <Page>
      <TopBar title={t('devices.title')} />
      {data ? (
        <ScrollView
          refreshControl={<Refresh refreshing={isFetching} onRefresh={refetch} />}
          contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        >
          <Devices sessions={data} />
        </ScrollView>
      ) : (
        <NotLoaded isError={isError} refetch={refetch} />
      )}
    </Page>
  )
}

function Devices({sessions}: {sessions: DeviceSession[]}) {
  const t = useT()
  const {textSecondary} = useColors()
  const one = useSignOutDevice()
  const others = useSignOutOthers()

  const confirmLogout = ({id, device_name: name}: DeviceSession) =>
    askToSignOut({message: 'devices.logout_confirm', params: {name}}, () => one.mutateAsync(id))
  const confirmLogoutAll = () =>
    askToSignOut({message: 'devices.logout_all_confirm'}, () => others.mutateAsync())

  return (
    <>
      <Notice icon="info-circle" color={textSecondary} text={t('devices.info')} />
      {sessions.map(session => (
        <DeviceCard
          key={session.id}
          session={session}
          isBusy={one.isPending}
          onSignOut={() => confirmLogout(session)}
        />
      ))}
      {!sessions.length && <EmptyView icon="mobile-alt" title={t('devices.empty')} />}
      {sessions.some(({is_current}) => !is_current) && (
        <Button
          kind="danger"
          icon="sign-out-alt"
          label={t('devices.logout_all_others')}
          busy={others.isPending}
          onPress={confirmLogoutAll}
        />
      )}
    </>
  )
}

/** A failure is told wherever the user is by then. */
const askToSignOut = (
  question: {message: TextKey; params?: {name: string}},
  signOut: () => Promise<unknown>,
) =>
  confirm({
    title: 'auth.logout',
    ...question,
    action: 'auth.logout',
    isDestructive: true,
    onConfirm: () =>
      signOut().then(
        () => showSuccess('devices.signed_out'),
        error => showRefusal(error, 'common.error_generic'),
      ),
  })

const styles = StyleSheet.create({
  column: {...formWide, padding: space.l, gap: space.m},
})
