import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {CloseButton} from '@/components/buttons/CloseButton'
import {Card} from '@/components/cards/Card'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {NameAndNote} from '@/components/labels/NameAndNote'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {PermissionManager} from '@/services/permissions'
import {dismissLocationOffer} from './locationOffer'

/** Offers that trips record themselves. */
export function LocationPermissionBanner({onClose}: {onClose(): void}) {
  const t = useT()
  const quiet = useTone('quiet')

  function dismiss() {
    onClose()
    dismissLocationOffer()
  }
  async function allow() {
    const {granted, canAskAgain} = await PermissionManager.requestLocationBackground({
      orSettings: true,
    })
    // Whoever was led to the settings may have said yes there.
    if (granted || !canAskAgain) onClose()
    else dismiss()
  }

  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <LineIcon name="route" size={16} color={quiet} />
        <NameAndNote
          name={t('location_intro.banner_title')}
          note={t('location_intro.banner_body')}
        />
        <CloseButton
          of={t('location_intro.banner_title')}
          color={quiet}
          onPress={dismiss}
          style={styles.close}
        />
      </View>
      <Button small kind="secondary" label={t('location_intro.cta_allow')} onPress={allow} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s, padding: space.m},
  head: {flexDirection: 'row', gap: space.m},
  // Beside the title's line, however large its target is.
  close: {alignSelf: 'flex-start', margin: -space.m},
})
