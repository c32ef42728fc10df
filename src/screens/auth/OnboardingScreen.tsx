import {useRef, useState} from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native'
import {SafeAreaView} from 'react-native-safe-area-context'
import {Icon} from '@/components/Icon'
import {CONTENT_WIDTH, radius, space, TOUCH, tint, type} from '@/components/look'
import {useT} from '@/i18n'
import {BgPattern} from './BgPattern'
import {LanguagePill} from './LanguagePill'
import {markOnboardingSeen} from './onboardingFlag'
import {SLIDES, type Slide} from './onboardingSlides'
import {PageDots} from './PageDots'
import {C, NEAR_BLACK} from './palette'

type Props = {navigation: {replace(route: 'Login'): void}}

export function OnboardingScreen({navigation}: Props) {
  const t = useT()
  // Nearly always the window's width; a notch beside the slides takes some of it.
  const [width, setWidth] = useState(useWindowDimensions().width)
  const pager = useRef<ScrollView>(null)
  const [page, setPage] = useState(0)
  const last = page === SLIDES.length - 1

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
    <View style={styles.screen}>
      <BgPattern />
      <SafeAreaView style={styles.screen}>
        <View style={styles.top}>
          <LanguagePill />
          <Pressable role="button" hitSlop={12} onPress={finish}>
            <Text style={styles.skip}>{t('onboarding.skip')}</Text>
          </Pressable>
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
          style={styles.pager}
        >
          {SLIDES.map(slide => (
            <SlideView key={slide.titleKey} slide={slide} width={width} />
          ))}
        </ScrollView>
        <PageDots count={SLIDES.length} current={page} />
        <View style={styles.actions}>
          <Pressable role="button" style={styles.main} onPress={goOn}>
            <Text style={styles.mainLabel}>{t(last ? 'onboarding.start' : 'onboarding.next')}</Text>
          </Pressable>
          <Pressable role="button" style={styles.login} onPress={finish}>
            <Text style={styles.loginLabel}>{t('onboarding.login')}</Text>
          </Pressable>
        </View>
      </SafeAreaView>
    </View>
  )
}

function SlideView({slide, width}: {slide: Slide; width: number}) {
  const t = useT()
  return (
    <ScrollView style={{width}} contentContainerStyle={styles.page}>
      <View style={styles.slide}>
        <View style={styles.tile}>
          <Icon name={slide.icon} size={46} color={C.primary} />
        </View>
        <Text role="heading" style={styles.title}>
          {t(slide.titleKey)}
        </Text>
        <Text style={styles.text}>{t(slide.textKey)}</Text>
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: 'transparent'},
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: space.l,
  },
  skip: {...type.body, color: C.textSecondary},
  pager: {flex: 1},
  // Large letters or a phone on its side may need more room than there is.
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.xl},
  slide: {width: '100%', maxWidth: CONTENT_WIDTH, alignItems: 'center', gap: space.l},
  tile: {
    width: 108,
    height: 108,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tint(C.primary, 0.12),
    marginBottom: space.m,
  },
  title: {fontSize: 24, fontWeight: '800', color: C.text, textAlign: 'center'},
  text: {fontSize: 15, lineHeight: 23, color: C.textMuted, textAlign: 'center'},
  actions: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: space.xl,
    paddingBottom: space.l,
    gap: space.s,
  },
  main: {
    minHeight: 50,
    borderRadius: radius.m,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: C.primary,
  },
  mainLabel: {...type.strong, fontWeight: '700', color: NEAR_BLACK},
  login: {minHeight: TOUCH, alignItems: 'center', justifyContent: 'center'},
  loginLabel: {...type.body, fontWeight: '700', color: C.primary},
})
