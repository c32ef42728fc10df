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
      // The network's own defaults apply then.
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
  // The package calls an ad loaded that is on screen or has failed, and throws when it is shown again.
  const loaded = ad.isLoaded && !ad.isOpened && !ad.error
  return {loaded, closed: ad.isClosed, load: ad.load, show: ad.show}
}
