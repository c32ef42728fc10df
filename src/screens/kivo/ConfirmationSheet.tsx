import {useIsFocused, useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Sheet} from '@/components/dialogs/Sheet'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'

/** Nothing is written before the user has agreed to it here. */
export function ConfirmationSheet() {
  const t = useT()
  const navigation = useNavigation()
  const isInFront = useIsFocused()
  const pending = useKivoAgentStore(state => state.pendingConfirmation)
  const {resolveConfirmation} = useKivoAgentStore.getState()

  function decline(): void {
    // Another screen that came over this one is no answer: it asks again afterwards.
    if (navigation.isFocused()) resolveConfirmation(false)
  }

  if (!pending || !isInFront) return null
  return (
    <Sheet visible keepsOpen title={t('kivo.confirmation.title')} onClose={decline}>
      <Text>{pending.summary}</Text>
      <View style={styles.buttons}>
        <Button
          kind="secondary"
          label={t('kivo.feedback.cancel')}
          onPress={decline}
          style={styles.button}
        />
        <Button
          label={t('kivo.confirmation.approve')}
          onPress={() => resolveConfirmation(true)}
          style={styles.button}
        />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row', gap: space.m},
  button: {flex: 1},
})
