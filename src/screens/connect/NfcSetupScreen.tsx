import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {Live} from '@/components/aloud/Live'
import {Button} from '@/components/buttons/Button'
import {Card} from '@/components/cards/Card'
import {Icon, type IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {
  cancelNfcSession,
  isNfcEnabled,
  isNfcSupported,
  writeVehicleTag,
} from '@/services/obd/connection/vehicleTag'
import {useColors} from '@/stores/theme'

type Props = NativeStackScreenProps<RootRoutes, 'NfcSetup'>

const SAID = {
  idle: 'nfc.setup_instruction',
  unsupported: 'nfc.unsupported',
  disabled: 'nfc.disabled',
  writing: 'nfc.writing',
  success: 'nfc.write_success',
  error: 'nfc.write_error',
} as const satisfies Record<string, TextKey>

type State = keyof typeof SAID

const TONES: Partial<Record<State, 'success' | 'error'>> = {success: 'success', error: 'error'}

/** Writes a tag for the car: held to the phone later, it opens the app and links the adapter. */
export default function NfcSetupScreen({route}: Props) {
  const t = useT()
  const {primary, success} = useColors()
  const {vehicleId, vehicleName, bleDeviceId} = route.params
  const [state, setState] = useState<State>('idle')
  const [reason, setReason] = useState('')

  useEffect(() => {
    stateOfPhone().then(setState)
    return () => void cancelNfcSession()
  }, [])

  async function write() {
    setState('writing')
    setReason('')
    try {
      await writeVehicleTag({vehicleId, bleDeviceId})
      setState('success')
    } catch (error) {
      setReason(error instanceof Error ? error.message : String(error))
      setState('error')
    }
  }

  const canWrite = state === 'idle' || state === 'success' || state === 'error'
  return (
    <Page>
      <TopBar title={t('nfc.setup_title')} />
      <ScrollView contentContainerStyle={styles.column}>
        <Card style={styles.card}>
          <Icon name="wifi" size={56} color={state === 'success' ? success : primary} />
          <Live role={state === 'error' ? 'alert' : 'status'} aria-live="polite">
            <Text tone={TONES[state]} centred>
              {reason || t(SAID[state], {vehicleName})}
            </Text>
          </Live>
          {state === 'writing' && <Spinner aria-hidden />}
        </Card>
        {canWrite && (
          <Button
            label={t(state === 'success' ? 'nfc.write_again' : 'nfc.start_write')}
            onPress={write}
          />
        )}
        {state === 'idle' && (
          <Card style={styles.guide}>
            <Advice icon="shopping-cart" text="nfc.guide_buy" />
            <Advice icon="map-marker-alt" text="nfc.guide_place" />
            <Advice icon="lightbulb" text="nfc.guide_tip" />
          </Card>
        )}
      </ScrollView>
    </Page>
  )
}

async function stateOfPhone(): Promise<State> {
  if (!(await isNfcSupported())) return 'unsupported'
  return (await isNfcEnabled()) ? 'idle' : 'disabled'
}

function Advice({icon, text}: {icon: IconName; text: TextKey}) {
  const t = useT()
  const {textSecondary} = useColors()
  return (
    <IconText kind="small" icon={icon} iconColor={textSecondary}>
      {t(text)}
    </IconText>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.l},
  card: {alignItems: 'center', gap: space.l, paddingVertical: space.xl},
  guide: {gap: space.m},
})
