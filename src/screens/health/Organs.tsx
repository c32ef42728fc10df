import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {HealthOrgan} from '@/api/health'
import {Button} from '@/components/buttons/Button'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Fold} from '@/components/page/Fold'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Span, Text} from '@/components/Text'
import {type TextKey, type Translate, useT} from '@/i18n'
import {type Navigation, openReminders, openTab} from '@/navigation/tabs'
import {useColors} from '@/stores/theme'

type Props = {organs: readonly HealthOrgan[]; startsOpen: boolean; vehicleId: number}

/** What was looked at, one by one. */
export function Organs({organs, startsOpen, vehicleId}: Props) {
  const t = useT()
  const {border} = useColors()
  return (
    <Fold
      startsOpen={startsOpen}
      head={
        <SectionTitle>
          {t('health.organs_title')} ({organs.length})
        </SectionTitle>
      }
      style={[styles.fold, {borderTopColor: border}]}
    >
      <View style={styles.list}>
        {organs.map(organ => (
          <OrganRow key={organ.key} organ={organ} vehicleId={vehicleId} />
        ))}
      </View>
    </Fold>
  )
}

const LOOKS: Record<HealthOrgan['status'], {color: string; icon?: IconName}> = {
  urgent: {color: '#F44336', icon: 'exclamation-circle'},
  warn: {color: '#FF9800', icon: 'exclamation-triangle'},
  info: {color: '#0EA5E9', icon: 'info-circle'},
  ok: {color: '#4CAF50', icon: 'check-circle'},
  na: {color: '#9E9E9E'},
}

export function OrganRow({organ, vehicleId}: {organ: HealthOrgan; vehicleId: number}) {
  const t = useT()
  const navigation = useNavigation()
  const {label, status, verdict, detail, note, action, cta, was_cleared} = organ
  const {color, icon} = LOOKS[status] ?? LOOKS.na
  const isPressing = status === 'urgent' || status === 'warn'
  const screen = ctaScreenForKey(organ.key)
  return (
    <View style={[styles.organ, {borderLeftColor: color}]}>
      <View style={styles.head}>
        {icon && <LineIcon name={icon} size={13} color={color} />}
        <Text kind="strong" style={styles.label}>
          {label}
        </Text>
        <Text bold kind="small" color={color}>
          {verdict}
        </Text>
      </View>
      {!!detail && <Text kind="small">{detail}</Text>}
      {!!note && (
        <Text kind="small" tone="quiet" style={styles.note}>
          {note}
        </Text>
      )}
      {isPressing && !!action && (
        <Text kind="small">
          <Span bold>{t('health.action_label')}</Span>: {action}
        </Text>
      )}
      {isPressing && cta && (
        <Button
          small
          label={ctaLabelOf(organ, t)}
          color={color}
          onPress={() =>
            was_cleared
              ? navigation.navigate('AddService', {vehicleId, loai: 'sua_chua'})
              : navigateToCtaScreen(navigation, screen, vehicleId)
          }
          style={styles.button}
        />
      )}
    </View>
  )
}

const CTA_KEYS: Partial<Record<string, TextKey>> = {
  AddService: 'health.cta_add_service',
  AddReminder: 'health.cta_add_reminder',
  AddOdometer: 'health.cta_update_odo',
}

function ctaLabelOf({cta, was_cleared}: HealthOrgan, t: Translate): string {
  if (was_cleared) return t('obd.log_repair')
  if (cta && typeof cta === 'object' && cta.label) return cta.label
  return t(CTA_KEYS[String(cta)] ?? 'health.cta_handle')
}

type CtaScreen = 'RefuelsList' | 'Stats' | 'Management'

/** Where a finding is dealt with, whatever its button says. */
function ctaScreenForKey(key: string): CtaScreen {
  if (key === 'tieu_thu') return 'RefuelsList'
  return key === 'chi_phi' ? 'Stats' : 'Management'
}

function navigateToCtaScreen(navigation: Navigation, screen: CtaScreen, vehicleId: number): void {
  if (screen === 'Management') openReminders(navigation, vehicleId)
  else if (screen === 'RefuelsList') navigation.navigate(screen, {vehicleId})
  else openTab(navigation, {screen, params: {tab: 1, vehicleId}})
}

const styles = StyleSheet.create({
  button: {alignSelf: 'flex-start'},
  fold: {marginHorizontal: -space.l, borderTopWidth: 1},
  list: {gap: space.l, paddingHorizontal: space.l, paddingVertical: space.s},
  organ: {gap: space.xs, paddingLeft: space.m, borderLeftWidth: 3},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  label: {flexGrow: 1},
  note: {fontStyle: 'italic'},
})
