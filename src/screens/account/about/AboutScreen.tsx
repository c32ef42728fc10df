import {useNavigation} from '@react-navigation/native'
import {type ComponentProps, Fragment, useEffect, useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {BASE_URL} from '@/api/client/addresses'
import {RowButton} from '@/components/buttons/RowButton'
import {Card} from '@/components/cards/Card'
import {showFailure} from '@/components/dialogs/dialogs'
import {Icon, type IconName} from '@/components/icons/Icon'
import {radius, space} from '@/components/look'
import {FormPage} from '@/components/page/Page'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, translate, useT} from '@/i18n'
import {build} from '@/platform/app'
import {ask} from '@/platform/dialogs'
import {links} from '@/platform/links'
import {sharing} from '@/platform/sharing'
import {displayMoment} from '@/region/day'
import {readLastFatalError} from '@/services/crashLog'
import {useColors} from '@/stores/theme'
import {Divider, IconLine} from '../IconLine'

type Crash = NonNullable<Awaited<ReturnType<typeof readLastFatalError>>>

export default function AboutScreen() {
  return (
    <FormPage>
      <WhoWeAre />
      <Ways />
      <LastCrash />
      <Features />
      <Credits />
    </FormPage>
  )
}

function WhoWeAre() {
  const t = useT()
  return (
    <View style={styles.top}>
      <Image source={require('../../../../assets/icon.png')} style={styles.icon} aria-hidden />
      <Text role="heading" kind="title">
        Tar<Span tone="primary">quel</Span>
      </Text>
      <Text kind="small" tone="quiet" centred>
        {t('about.version', {version: build.version || '1.0.0'})}
      </Text>
      <Text tone="quiet" centred>
        {t('about.tagline')}
      </Text>
      <Text bold tone="primary" centred>
        “{t('about.slogan')}”
      </Text>
      <Text centred>{t('about.mission')}</Text>
    </View>
  )
}

const PAGES = [
  {icon: 'globe', title: 'about.website', path: '/'},
  {icon: 'shield-alt', title: 'about.privacy_policy', path: '/privacy'},
  {icon: 'file-contract', title: 'about.terms', path: '/terms'},
] as const satisfies readonly {icon: IconName; title: TextKey; path: string}[]

function Ways() {
  const t = useT()
  const navigation = useNavigation()
  return (
    <Card style={styles.ways}>
      <Way
        icon="magic"
        mark="chevron-right"
        title={t('whats_new.title')}
        onPress={() => navigation.navigate('WhatsNew')}
      />
      {PAGES.map(({icon, title, path}) => (
        <Fragment key={path}>
          <Divider />
          <Way
            role="link"
            icon={icon}
            mark="external-link-alt"
            title={t(title)}
            onPress={() => links.open(BASE_URL + path).catch(() => showFailure())}
          />
        </Fragment>
      ))}
    </Card>
  )
}

type WayProps = Pick<ComponentProps<typeof Touch>, 'role' | 'onPress'> & {
  icon: IconName
  mark: IconName
  title: string
}

function Way({icon, mark, title, ...touch}: WayProps) {
  const {textSecondary} = useColors()
  return (
    <Touch label={title} {...touch}>
      <IconLine icon={icon} text={title}>
        <View style={styles.mark}>
          <Icon name={mark} size={13} color={textSecondary} />
        </View>
      </IconLine>
    </Touch>
  )
}

/** So that whoever reports a crash can say what it was. */
function LastCrash() {
  const t = useT()
  const {error} = useColors()
  const [crash, setCrash] = useState<Crash | null>(null)
  useEffect(() => {
    readLastFatalError().then(setCrash)
  }, [])
  if (!crash) return null
  return (
    <RowButton
      icon="bug"
      iconColor={error}
      title={t('about.last_error_row')}
      subtitle={displayMoment(crash.at)}
      onPress={() => showCrash(crash)}
    />
  )
}

function showCrash(crash: Crash): void {
  const message = `${crash.message}\n\n${crash.stack ?? ''}`
  const copy = () => sharing.copyText(message).catch(() => showFailure())
  ask({
    title: translate('about.last_error_title', {date: displayMoment(crash.at)}),
    message,
    buttons: [
      {text: translate('about.last_error_copy'), onPress: copy},
      {text: translate('common.ok')},
    ],
  })
}

const FEATURES = [
  ['camera', 'about.feature_ocr'],
  ['route', 'about.feature_gps'],
  ['heartbeat', 'about.feature_obd'],
  ['gas-pump', 'about.feature_refuel'],
  ['tools', 'about.feature_service'],
  ['charging-station', 'about.feature_stations'],
  ['chart-bar', 'about.feature_reports'],
] as const satisfies readonly (readonly [IconName, TextKey])[]

function Features() {
  const t = useT()
  return (
    <Card>
      <Text role="heading" kind="strong" style={styles.heading}>
        {t('about.features_title')}
      </Text>
      {FEATURES.map(([icon, text]) => (
        <IconLine key={text} icon={icon} text={t(text)} />
      ))}
    </Card>
  )
}

const CREDITS = [
  'about.developer_data_note',
  'about.map_data_attribution',
  'about.obd_data_attribution',
] as const satisfies readonly TextKey[]

function Credits() {
  const t = useT()
  return (
    <View style={styles.credits}>
      {CREDITS.map(text => (
        <Text key={text} kind="caption" tone="quiet" centred>
          {t(text)}
        </Text>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  top: {alignItems: 'center', gap: space.s},
  icon: {width: 80, height: 80, borderRadius: radius.l},
  ways: {paddingVertical: space.xs},
  mark: {justifyContent: 'center'},
  heading: {marginBottom: space.xs},
  credits: {gap: space.s},
})
