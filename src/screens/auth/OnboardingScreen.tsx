import {useRef, useState} from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import {SafeAreaView} from 'react-native-safe-area-context'
import {Ground} from '@/components/cards/Ground'
import {Icon, type IconName} from '@/components/icons/Icon'
import {CONTENT_WIDTH, space, tintOn, type} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {AuthButton} from './AuthButton'
import {BgPattern} from './BgPattern'
import {LanguagePill} from './LanguagePill'
import {markOnboardingSeen} from './onboardingFlag'
import {PageDots} from './PageDots'
import {C} from './palette'
import {useIsLow} from './useIsLow'

type Props = {navigation: {replace(route: 'Login'): void}}

type Slide = {icon: IconName; titleKey: TextKey; textKey: TextKey}

const SLIDES: readonly Slide[] = [
  {icon: 'microchip', titleKey: 'onboarding.s1_title', textKey: 'onboarding.s1_desc'},
  {icon: 'stethoscope', titleKey: 'onboarding.s2_title', textKey: 'onboarding.s2_desc'},
  {icon: 'wallet', titleKey: 'onboarding.s3_title', textKey: 'onboarding.s3_desc'},
  {icon: 'route', titleKey: 'onboarding.s4_title', textKey: 'onboarding.s4_desc'},
  {icon: 'bell', titleKey: 'onboarding.s5_title', textKey: 'onboarding.s5_desc'},
  {icon: 'camera', titleKey: 'onboarding.s6_title', textKey: 'onboarding.s6_desc'},
  {icon: 'robot', titleKey: 'onboarding.s7_title', textKey: 'onboarding.s7_desc'},
]

export function OnboardingScreen({navigation}: Props) {
  const t = useT()
  // Nearly always the window's width; a notch beside the slides takes some of it.
  const [width, setWidth] = useState(useWindowDimensions().width)
  const pager = useRef<ScrollView>(null)
  const [page, setPage] = useState(0)
  const last = page === SLIDES.length - 1
  const isLow = useIsLow()

  // A browser never says that a scroll has come to rest.
  function follow({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
    const {contentOffset, layoutMeasurement} = nativeEvent
    // While the phone is being turned, the pages still have their old width.
    if (Math.abs(layoutMeasurement.width - width) < 1) setPage(Math.round(contentOffset.x / width))
  }

  function show(target: number, animated: boolean) {
    pager.current?.scrollTo({x: target * width, animated})
  }

  async function finish() {
    await markOnboardingSeen().catch(() => {})
    navigation.replace('Login')
  }

  function goOn() {
    if (last) finish()
    else show(page + 1, true)
  }

  return (
    <Ground color={C.bg} style={styles.fill}>
      <BgPattern />
      <SafeAreaView style={styles.fill}>
        <View style={styles.top}>
          <LanguagePill />
          <Touch onPress={finish} style={styles.skip}>
            <Text color={C.textSecondary}>{t('onboarding.skip')}</Text>
          </Touch>
        </View>
        <ScrollView
          // Turned on its side, the phone has pages of another width.
          key={width}
          ref={pager}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={follow}
          onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
          onContentSizeChange={() => show(page, false)}
          style={styles.fill}
        >
          {SLIDES.map((slide, place) =>
            // The others are drawn when they come near.
            Math.abs(place - page) <= 1 ? (
              <SlideView key={slide.titleKey} slide={slide} width={width} />
            ) : (
              <View key={slide.titleKey} style={{width}} />
            ),
          )}
        </ScrollView>
        <PageDots count={SLIDES.length} current={page} />
        <View style={[styles.actions, isLow && styles.actionsBeside]}>
          <AuthButton
            label={t(last ? 'onboarding.start' : 'onboarding.next')}
            color={C.primary}
            onPress={goOn}
          />
          <Touch onPress={finish}>
            <Text bold color={C.primary} centred>
              {t('onboarding.login')}
            </Text>
          </Touch>
        </View>
      </SafeAreaView>
    </Ground>
  )
}

function SlideView({slide, width}: {slide: Slide; width: number}) {
  const t = useT()
  const isLow = useIsLow()
  return (
    <ScrollView style={{width}} contentContainerStyle={styles.page}>
      <View style={[styles.slide, isLow && styles.slideBeside]}>
        <View style={styles.tile}>
          <Icon name={slide.icon} size={46} color={C.primary} />
        </View>
        <View style={[styles.words, isLow && styles.fill]}>
          <Text role="heading" kind="title" color={C.text} centred={!isLow}>
            {t(slide.titleKey)}
          </Text>
          <Text color={C.textMuted} centred={!isLow}>
            {t(slide.textKey)}
          </Text>
        </View>
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.l,
    paddingTop: space.s,
  },
  skip: {alignItems: 'flex-end'},
  // Large letters may need more room than there is.
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.xl},
  slide: {width: '100%', maxWidth: CONTENT_WIDTH, alignItems: 'center', gap: space.xl},
  slideBeside: {flexDirection: 'row'},
  tile: {
    width: 108,
    height: 108,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tintOn(C.bg, C.primary, 0.12),
  },
  // Room for a title of one line and a text of three, so that most pages have their picture at one height.
  words: {minHeight: type.title.lineHeight + space.m + 3 * type.body.lineHeight, gap: space.m},
  actions: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: space.xl,
    paddingBottom: space.l,
    gap: space.s,
  },
  actionsBeside: {flexDirection: 'row-reverse', justifyContent: 'space-between'},
})
