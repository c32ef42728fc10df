import {Image, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {BASE_URL} from '@/api/client/addresses'
import {Icon, type IconName} from '@/components/icons/Icon'
import {space, tint} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {links} from '@/platform/links'
import {AuthButton} from './AuthButton'
import {AuthContainer} from './AuthContainer'
import {LanguagePill} from './LanguagePill'
import {C} from './palette'
import {useGoogleSignIn} from './useGoogleSignIn'
import {useIsLow} from './useIsLow'

/** Such letters need the width for themselves. */
const LARGE = 1.2

const HIGHLIGHTS: readonly {icon: IconName; labelKey: TextKey}[] = [
  {icon: 'gas-pump', labelKey: 'auth.highlight_fuel'},
  {icon: 'plug', labelKey: 'auth.highlight_obd'},
  {icon: 'wrench', labelKey: 'auth.highlight_reminder'},
]

export function LoginScreen() {
  const insets = useSafeAreaInsets()
  const isLow = useIsLow()
  const isLarge = useLetterSize() > LARGE
  return (
    <AuthContainer>
      <View style={[styles.column, {paddingTop: insets.top, paddingBottom: insets.bottom}]}>
        <View style={[styles.top, isLow && !isLarge && styles.corner]}>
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
  const isLow = useIsLow()
  return (
    <View style={styles.product}>
      <View style={isLow ? styles.nameBeside : styles.name}>
        <View style={styles.glow}>
          <Image source={require('../../../assets/icon.png')} style={styles.icon} aria-hidden />
        </View>
        <View style={styles.words}>
          <Text role="heading" color="#ffffff" centred={!isLow} style={styles.wordmark}>
            Tar<Span color={C.primary}>quel</Span>
          </Text>
          <Text color={C.textSecondary} centred={!isLow}>
            {t('auth.app_tagline')}
          </Text>
          <Text color={C.primary} centred={!isLow}>
            {t('auth.slogan')}
          </Text>
        </View>
      </View>
      <Highlights />
    </View>
  )
}

function Highlights() {
  const t = useT()
  // Three columns of large letters would be too narrow for a word.
  const isList = useLetterSize() > LARGE
  return (
    <View style={isList ? styles.list : styles.highlights}>
      {HIGHLIGHTS.map(({icon, labelKey}) => (
        <View key={icon} style={isList ? styles.line : styles.highlight}>
          <View style={styles.mark}>
            <Icon name={icon} size={22} color={C.primary} />
          </View>
          <Text kind="caption" color={C.textSecondary} centred={!isList}>
            {t(labelKey)}
          </Text>
        </View>
      ))}
    </View>
  )
}

function GoogleButton() {
  const t = useT()
  const {busy, start} = useGoogleSignIn()
  return (
    <AuthButton
      label={t('auth.login_with_google')}
      color="#ffffff"
      brand={GOOGLE}
      busy={busy}
      onPress={start}
    />
  )
}

function LegalLinks() {
  const t = useT()
  return (
    <View style={styles.links}>
      <LegalLink label={t('about.terms')} path="/terms" />
      <Text color={C.textSecondary}>·</Text>
      <LegalLink label={t('about.privacy_policy')} path="/privacy" />
    </View>
  )
}

const LegalLink = ({label, path}: {label: string; path: string}) => (
  <Touch role="link" onPress={() => links.open(BASE_URL + path).catch(() => {})}>
    <Text kind="small" color={C.textSecondary} centred>
      {label}
    </Text>
  </Touch>
)

const GOOGLE = {icon: 'google', color: '#4285F4'} as const

const styles = StyleSheet.create({
  column: {flex: 1, justifyContent: 'space-between', gap: space.l},
  // As high as on the introduction's pages, above the padding of this column.
  top: {alignItems: 'flex-end', marginTop: -space.l, marginRight: -space.s},
  corner: {position: 'absolute', top: 0, right: 0, zIndex: 1},
  product: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.l},
  name: {alignItems: 'center', gap: space.l},
  nameBeside: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: space.l},
  words: {flexShrink: 1},
  glow: {borderRadius: 20, boxShadow: `0 0 28px ${tint(C.primary, 0.35)}`},
  icon: {width: 80, height: 80, borderRadius: 20},
  wordmark: {fontSize: 30, lineHeight: 38, fontWeight: '800', letterSpacing: -0.5},
  highlights: {flexDirection: 'row', gap: space.m},
  highlight: {width: 90, alignItems: 'center', gap: space.xs},
  mark: {width: 28, alignItems: 'center'},
  list: {gap: space.s},
  line: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  bottom: {gap: space.s},
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: space.s,
  },
})
