import {StyleSheet} from 'react-native'
import {CloseButton} from '@/components/buttons/CloseButton'
import {Ground} from '@/components/cards/Ground'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {radius, space} from '@/components/look'
import {Span} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import type {Missing} from './useBackground'

type Look = {icon: IconName; color: string; text: TextKey; action: TextKey}

const forLink = {icon: 'plug', color: '#1E3A8A', action: 'obd.bg_banner_cta'} as const
const forTrips = {icon: 'route', color: '#78350F'} as const

const LOOKS: Record<Missing, Look> = {
  location: {...forLink, text: 'obd.bg_banner_location'},
  notifications: {...forLink, text: 'obd.bg_banner_notifications'},
  battery: {...forLink, text: 'obd.bg_banner_battery', action: 'obd.bg_banner_cta_settings'},
  trips: {...forTrips, text: 'obd.gps_trip_off_banner', action: 'obd.gps_trip_off_cta'},
  switch: {...forTrips, text: 'obd.location_off_banner', action: 'gps_trips.turn_on'},
}

const INK = '#FFFFFF'

type Props = {missing: Missing; onFix(): void; onDismiss(): void}

/** Names what the phone lacks; a tap asks for it. */
export function PermissionBanner({missing, onFix, onDismiss}: Props) {
  const t = useT()
  const {icon, color, text, action} = LOOKS[missing]
  return (
    <Ground color={color} style={styles.banner}>
      <Touch onPress={onFix} style={styles.target}>
        <IconText color={INK} icon={icon} style={styles.line}>
          {t(text)}{' '}
          <Span bold style={styles.action}>
            {t(action)}
          </Span>
        </IconText>
      </Touch>
      <CloseButton of={t(text)} color={INK} onPress={onDismiss} />
    </Ground>
  )
}

const styles = StyleSheet.create({
  banner: {flexDirection: 'row', alignItems: 'center', borderRadius: radius.m},
  target: {flex: 1},
  line: {padding: space.m},
  action: {textDecorationLine: 'underline'},
})
