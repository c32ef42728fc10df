import {ActivityIndicator, Image, Pressable, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {BASE_URL} from '@/api/addresses'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, TOUCH, tint, type} from '@/components/look'
import {type TextKey, useT} from '@/i18n'
import {links} from '@/platform/links'
import {AuthContainer} from './AuthContainer'
import {LanguagePill} from './LanguagePill'
import {C, NEAR_BLACK} from './palette'
import {useGoogleSignIn} from './useGoogleSignIn'

const HIGHLIGHTS: readonly {icon: IconName; labelKey: TextKey}[] = [
  {icon: 'gas-pump', labelKey: 'auth.highlight_fuel'},
  {icon: 'plug', labelKey: 'auth.highlight_obd'},
  {icon: 'wrench', labelKey: 'auth.highlight_reminder'},
]

export function LoginScreen() {
  const insets = useSafeAreaInsets()
  return (
    <AuthContainer center={false}>
      <View style={[styles.column, {paddingTop: insets.top, paddingBottom: insets.bottom}]}>
        <View style={styles.top}>
          <LanguagePill />
        </View>
        <Product />
        <View style={styles.bottom}>
          <GoogleButton />
          <LegalLinks />
        </View>
      </View>
    </AuthContainer>
  )
}

function Product() {
  const t = useT()
  return (
    <View style={styles.product}>
      <View style={styles.glow}>
        <Image source={require('../../../assets/icon.png')} style={styles.icon} aria-hidden />
      </View>
      <Text role="heading" style={styles.wordmark}>
        Tar<Text style={styles.accent}>quel</Text>
      </Text>
      <Text style={styles.tagline}>{t('auth.app_tagline')}</Text>
      <Text style={styles.slogan}>{t('auth.slogan')}</Text>
      <View style={styles.highlights}>
        {HIGHLIGHTS.map(({icon, labelKey}) => (
          <View key={icon} style={styles.highlight}>
            <Icon name={icon} size={22} color={C.primary} />
            <Text style={styles.highlightLabel}>{t(labelKey)}</Text>
          </View>
        ))}
      </View>
    </View>
  )
}

function GoogleButton() {
  const t = useT()
  const {busy, start} = useGoogleSignIn()
  return (
    <Pressable
      role="button"
      disabled={busy}
      aria-busy={busy}
      onPress={start}
      style={[styles.google, busy && styles.busy]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={GOOGLE_BLUE} />
      ) : (
        <Icon brand name="google" size={20} color={GOOGLE_BLUE} />
      )}
      <Text style={styles.googleLabel}>{t('auth.login_with_google')}</Text>
    </Pressable>
  )
}

function LegalLinks() {
  const t = useT()
  return (
    <View style={styles.links}>
      <LegalLink label={t('about.terms')} path="/terms" />
      <Text style={styles.link}>·</Text>
      <LegalLink label={t('about.privacy_policy')} path="/privacy" />
    </View>
  )
}

function LegalLink({label, path}: {label: string; path: string}) {
  return (
    <Pressable
      role="link"
      style={styles.linkTarget}
      onPress={() => links.open(BASE_URL + path).catch(() => {})}
    >
      <Text style={styles.link}>{label}</Text>
    </Pressable>
  )
}

const GOOGLE_BLUE = '#4285F4'

const styles = StyleSheet.create({
  column: {flex: 1, justifyContent: 'space-between', gap: space.xl},
  top: {alignItems: 'flex-end'},
  product: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.s},
  glow: {borderRadius: 20, marginBottom: space.s, boxShadow: `0 0 28px ${tint(C.primary, 0.35)}`},
  icon: {width: 80, height: 80, borderRadius: 20},
  wordmark: {fontSize: 30, fontWeight: '800', letterSpacing: -0.5, color: '#ffffff'},
  accent: {color: C.primary},
  tagline: {...type.body, color: C.textSecondary, textAlign: 'center'},
  slogan: {...type.body, color: C.primary, textAlign: 'center'},
  highlights: {flexDirection: 'row', gap: space.m, marginTop: space.xl},
  highlight: {width: 90, alignItems: 'center', gap: space.s},
  highlightLabel: {...type.caption, color: C.textSecondary, textAlign: 'center'},
  bottom: {gap: space.s},
  google: {
    minHeight: 48,
    borderRadius: radius.m,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.m,
    backgroundColor: '#ffffff',
  },
  busy: {opacity: 0.5},
  googleLabel: {...type.strong, color: NEAR_BLACK},
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: space.s,
  },
  linkTarget: {minHeight: TOUCH, justifyContent: 'center'},
  link: {...type.small, color: C.textSecondary},
})
