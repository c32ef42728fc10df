import mobileAds, {
  AdEventType,
  InterstitialAd,
  MaxAdContentRating,
  useAppOpenAd as usePackageAd,
} from 'react-native-google-mobile-ads'
import {loadNativeAd, request} from './native'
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
      // The network's own defaults apply then.
    }
    await mobileAds().initialize()
  },
  async showInterstitial(unitId) {
    const ad = InterstitialAd.createForAdRequest(unitId, request)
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
  const {isLoaded, isClosed, load, show} = usePackageAd(unitId, request)
  return {loaded: isLoaded, closed: isClosed, load, show}
}
