import mobileAds, {
  AdEventType,
  InterstitialAd,
  MaxAdContentRating,
  useAppOpenAd as usePackageAd,
} from 'react-native-google-mobile-ads'
import {AD_REQUEST_OPTIONS, loadNativeAd} from './native'
import type {Ads, AppOpenAd} from './types'

export {Banner, NativeAdPart, NativeAdView} from './native'
export type {AppOpenAd, NativeAd} from './types'

const ads: Ads = {
  async init() {
    try {
      await mobileAds().setRequestConfiguration({
        maxAdContentRating: MaxAdContentRating.T,
        tagForChildDirectedTreatment: false,
        tagForUnderAgeOfConsent: false,
      })
    } catch {
      // Without these settings the ad network's defaults apply.
    }
    await mobileAds().initialize()
  },
  async showInterstitial(unitId) {
    const ad = InterstitialAd.createForAdRequest(unitId, AD_REQUEST_OPTIONS)
    try {
      await new Promise<void>((resolve, reject) => {
        ad.addAdEventListener(AdEventType.LOADED, () => ad.show().catch(reject))
        ad.addAdEventListener(AdEventType.CLOSED, () => resolve())
        ad.addAdEventListener(AdEventType.ERROR, reject)
        ad.load()
      })
    } finally {
      ad.removeAllListeners()
    }
  },
  loadNative: loadNativeAd,
}

export const {init, showInterstitial, loadNative} = ads

export function useAppOpenAd(unitId: string | null): AppOpenAd {
  const ad = usePackageAd(unitId, AD_REQUEST_OPTIONS)
  // To the package, an ad that is on screen or has failed is still loaded, but showing it again throws.
  const loaded = ad.isLoaded && !ad.isOpened && !ad.error
  return {loaded, closed: ad.isClosed, load: ad.load, show: ad.show}
}
