import {StyleSheet, View} from 'react-native'
import {authApi} from '@/api/account'
import {LinkButton} from '@/components/buttons/LinkButton'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {Card} from '@/components/cards/Card'
import {confirm, showFailure, showRefusal, tell} from '@/components/dialogs/dialogs'
import {Sheet} from '@/components/dialogs/Sheet'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {google} from '@/platform/google'
import {useAuthStore} from '@/stores/auth'
import {MenuItem} from './Menu'
import {updateUser} from './updateUser'

export const GOOGLE_RED = '#EA4335'

type Props = {visible: boolean; onClose(): void}

/** The other ways into the account. */
export function LinkedAccounts({visible, onClose}: Props) {
  const t = useT()
  const isLinked = useAuthStore(state => state.user?.has_google)
  const link = useOneAtATime(linkGoogle)
  const unlink = useOneAtATime(unlinkGoogle)
  return (
    <Sheet visible={visible} keepsOpen title={t('profile.linked_accounts')} onClose={onClose}>
      <Card style={styles.card}>
        <MenuItem
          icon="google"
          iconColor={isLinked ? GOOGLE_RED : undefined}
          label={t(isLinked ? 'profile.google_unlink' : 'profile.google_link')}
          right={
            isLinked && (
              <Text kind="small" tone="success">
                {t('profile.google_linked_badge')}
              </Text>
            )
          }
          onPress={isLinked ? () => askToUnlink(unlink) : link}
        />
      </Card>
      <View style={styles.end}>
        <LinkButton label={t('common.cancel')} onPress={onClose} />
      </View>
    </Sheet>
  )
}

async function linkGoogle(): Promise<void> {
  try {
    const answer = await google.signIn()
    if (answer === 'cancelled') return
    if (!answer.idToken) {
      showFailure()
      return
    }
    if (await updateUser(authApi.linkGoogle(answer.idToken))) {
      tell('profile.google_linked_title', 'profile.google_linked_msg')
    }
  } catch (error) {
    showRefusal(error, 'common.error_generic')
  }
}

/** The only way to sign in is never unlinked. */
function askToUnlink(unlink: () => void): void {
  if (useAuthStore.getState().user?.has_apple) {
    confirm({
      title: 'profile.google_unlink_confirm_title',
      message: 'profile.google_unlink_confirm_msg',
      action: 'profile.google_unlink',
      isDestructive: true,
      onConfirm: unlink,
    })
  } else tell('profile.google_unlink_need_pw_title', 'profile.google_unlink_need_pw_msg')
}

async function unlinkGoogle(): Promise<void> {
  try {
    await updateUser(authApi.unlinkGoogle())
  } catch (error) {
    showRefusal(error, 'common.error_generic')
  }
}

const styles = StyleSheet.create({card: {padding: 0}, end: {marginBottom: -space.s}})
