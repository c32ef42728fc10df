import {build} from '@/platform/app'

/** The app's pages in the stores. */
export const STORE_URL = `https://play.google.com/store/apps/details?id=${build.packageId}`
export const PLAY_STORE_URL = STORE_URL
export const APP_STORE_URL = build.appStoreUrl ?? ''
export const IOS_APP_LIVE_ON_STORE = true
