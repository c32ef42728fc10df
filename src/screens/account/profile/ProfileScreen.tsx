import {useNavigation} from '@react-navigation/native'
import {useEffect, useLayoutEffect, useState} from 'react'
import {useMultiCountry} from '@/api/markets'
import {STORE_URL} from '@/api/storeLinks'
import {LinkButton} from '@/components/buttons/LinkButton'
import {confirm, showFailure} from '@/components/dialogs/dialogs'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {FormPage} from '@/components/page/Page'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {links} from '@/platform/links'
import {AMBER} from '@/screens/achievements/tones'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {useAuthStore} from '@/stores/auth'
import {DeleteAccount} from './DeleteAccount'
import {LanguageChip} from './LanguageChip'
import {GOOGLE_RED, LinkedAccounts} from './LinkedAccounts'
import {MenuGroup, MenuItem} from './Menu'
import {ProfileCard} from './ProfileCard'
import {signOut, useSigningOut} from './signOut'
import {refreshUser} from './updateUser'

/** The account, and the way to each of its settings. */
export default function ProfileScreen() {
  const t = useT()
  const navigation = useNavigation()
  useLayoutEffect(() => {
    navigation.setOptions({headerRight: () => <LanguageChip />})
  }, [navigation])
  useEffect(() => void refreshUser().catch(() => {}), [])
  return (
    <FormPage>
      <ProfileCard />
      <AccountGroup />
      <AppGroup />
      <MenuGroup caption={t('profile.group_features')}>
        <MenuItem
          icon="medal"
          iconColor={AMBER}
          label={t('profile.achievements')}
          onPress={() => navigation.navigate('Achievements')}
        />
        <MenuItem
          icon="robot"
          label={t('profile.kivo_experimental')}
          onPress={() => navigation.navigate('KivoChat')}
        />
        <MenuItem
          icon="download"
          label={t('profile.export')}
          onPress={() => navigation.navigate('ExportData')}
        />
      </MenuGroup>
      <SupportGroup />
      <MenuGroup>
        <SignOut />
      </MenuGroup>
      <Deletion />
      <Text kind="small" tone="quiet" style={{textAlign: 'center'}}>
        {t('profile.footer')}
      </Text>
    </FormPage>
  )
}

function AccountGroup() {
  const t = useT()
  const navigation = useNavigation()
  const quiet = useTone('quiet')
  const hasUnits = useMultiCountry()
  const user = useAuthStore(state => state.user)
  const [isLinking, setIsLinking] = useState(false)
  const details = [user?.name, user?.phone, user?.tinh, user?.dia_chi, user?.avatar]
  const complete = Math.round((details.filter(Boolean).length / details.length) * 100)
  return (
    <>
      <MenuGroup caption={t('profile.group_account')}>
        <MenuItem
          icon="pen"
          label={t('profile.edit')}
          right={complete < 100 && <Text tone="primary">{complete}%</Text>}
          onPress={() => navigation.navigate('EditProfile')}
        />
        <MenuItem
          icon="shield-alt"
          label={t('profile.linked_accounts')}
          right={<Icon name="google" size={15} color={user?.has_google ? GOOGLE_RED : quiet} />}
          onPress={() => setIsLinking(true)}
        />
        {hasUnits && (
          <MenuItem
            icon="ruler"
            label={t('units.title')}
            onPress={() => navigation.navigate('UnitsSettings')}
          />
        )}
        <MenuItem
          icon="mobile-alt"
          label={t('devices.title')}
          onPress={() => navigation.navigate('Devices')}
        />
      </MenuGroup>
      <LinkedAccounts visible={isLinking} onClose={() => setIsLinking(false)} />
    </>
  )
}

function AppGroup() {
  const t = useT()
  const navigation = useNavigation()
  const {enabled, setEnabled} = useObdAutoConnectSettingsStore()
  return (
    <MenuGroup caption={t('profile.group_app')}>
      <MenuItem
        icon="bluetooth-b"
        label={t('profile.obd_auto_connect')}
        isOn={enabled}
        onPress={() => setEnabled(!enabled)}
      />
      <MenuItem
        icon="cog"
        label={t('profile.notification_settings')}
        onPress={() => navigation.navigate('NotificationSettings')}
      />
    </MenuGroup>
  )
}

function SupportGroup() {
  const t = useT()
  const navigation = useNavigation()
  const [isOpen, setIsOpen] = useState(false)
  return (
    <MenuGroup>
      <MenuItem
        icon="life-ring"
        label={t('profile.group_support')}
        expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <MenuItem
          icon="comment-alt"
          label={t('profile.feedback')}
          onPress={() => navigation.navigate('Feedback')}
        />
      )}
      {isOpen && (
        <MenuItem
          icon="star"
          iconColor={AMBER}
          label={t('profile.rate_app')}
          onPress={() => links.open(STORE_URL).catch(() => showFailure())}
        />
      )}
      {isOpen && (
        <MenuItem
          icon="info-circle"
          label={t('profile.about')}
          onPress={() => navigation.navigate('About')}
        />
      )}
    </MenuGroup>
  )
}

function SignOut() {
  const t = useT()
  const {isUnderWay} = useSigningOut()
  const begin = () => {
    if (isUnderWay) return
    confirm({
      title: 'auth.logout',
      message: 'profile.logout_confirm',
      action: 'auth.logout',
      isDestructive: true,
      onConfirm: signOut,
    })
  }
  return (
    <MenuItem
      danger
      icon="sign-out-alt"
      label={t('auth.logout')}
      right={isUnderWay && <Spinner />}
      onPress={begin}
    />
  )
}

function Deletion() {
  const t = useT()
  const [isOpen, setIsOpen] = useState(false)
  const begin = () =>
    confirm({
      title: 'auth.delete_account',
      message: 'profile.delete_account_warning',
      action: 'common.continue',
      isDestructive: true,
      onConfirm: () => setIsOpen(true),
    })
  return (
    <>
      <LinkButton label={t('auth.delete_account')} onPress={begin} />
      {isOpen && <DeleteAccount onClose={() => setIsOpen(false)} />}
    </>
  )
}
