import {build} from '@/platform/app'

/** The app's page in the store. Apart from the other addresses, which also pages outside the app need. */
export const STORE_URL = `https://play.google.com/store/apps/details?id=${build.packageId}`
