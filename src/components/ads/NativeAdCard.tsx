import {useEffect, useState} from 'react'
import {Image, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useT} from '@/i18n'
import type {NativeAd} from '@/platform/ads'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {GroundColor} from '../ink'
import {radius, space} from '../look'
import {Text} from '../Text'
import {type AdMob, getAdMobNativeAdUnitId, loadAdMob} from './adMob'

/** An ad that looks like a row of the list around it. */
export function NativeAdCard({style}: {style?: StyleProp<ViewStyle>}) {
  const loaded = useNativeAd()
  const {surface, background, border, primary} = useColors()
  const t = useT()
  if (!loaded) return null

  const {ad, NativeAdPart, NativeAdView} = loaded
  return (
    <NativeAdView
      ad={ad}
      style={[styles.card, {backgroundColor: surface, borderColor: border}, style]}
    >
      <GroundColor value={surface}>
        <View style={styles.row}>
          {ad.icon && (
            <NativeAdPart kind="icon">
              <Image source={{uri: ad.icon}} style={styles.icon} aria-hidden />
            </NativeAdPart>
          )}
          <View style={styles.texts}>
            <NativeAdPart kind="headline">
              <Text kind="strong" numberOfLines={1}>
                {ad.headline}
              </Text>
            </NativeAdPart>
            {ad.body && (
              <NativeAdPart kind="body">
                <Text kind="caption" tone="quiet" numberOfLines={2}>
                  {ad.body}
                </Text>
              </NativeAdPart>
            )}
          </View>
        </View>
      </GroundColor>
      <NativeAdPart kind="callToAction">
        <Ground color={primary} style={styles.action}>
          <Text bold kind="caption" tone="onPrimary">
            {ad.callToAction ?? t('common.ad_cta_default')}
          </Text>
        </Ground>
      </NativeAdPart>
      <Ground color={background} style={[styles.badge, {borderColor: border}]}>
        <Text bold kind="tiny" tone="quiet">
          {t('common.ad_label')}
        </Text>
      </Ground>
    </NativeAdView>
  )
}

type LoadedAd = Pick<AdMob, 'NativeAdPart' | 'NativeAdView'> & {ad: NativeAd}

function useNativeAd(): LoadedAd | null {
  const [loaded, setLoaded] = useState<LoadedAd | null>(null)

  useEffect(() => {
    const unitId = getAdMobNativeAdUnitId()
    if (!unitId) return
    let removed = false
    let held: NativeAd | undefined

    async function request() {
      const {loadNative, NativeAdPart, NativeAdView} = await loadAdMob()
      const ad = await loadNative(unitId)
      if (removed) return ad.destroy()
      held = ad
      setLoaded({ad, NativeAdPart, NativeAdView})
    }
    request().catch(error => console.warn('AdMob native ad failed to load:', error))

    return () => {
      removed = true
      held?.destroy()
    }
  }, [])

  return loaded
}

const styles = StyleSheet.create({
  card: {padding: space.m, gap: space.s, borderRadius: radius.m, borderWidth: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: space.m, paddingRight: space.xxl},
  icon: {width: 40, height: 40, borderRadius: radius.s},
  texts: {flex: 1},
  action: {
    alignSelf: 'flex-start',
    paddingVertical: space.s,
    paddingHorizontal: space.m,
    borderRadius: radius.s,
  },
  badge: {
    position: 'absolute',
    top: space.s,
    right: space.s,
    paddingHorizontal: space.xs,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: space.xs,
  },
})
