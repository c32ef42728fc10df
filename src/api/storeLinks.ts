import {build} from '@/platform/app'

/** The app's page in the store. */
export const STORE_URL = `https://play.google.com/store/apps/details?id=${build.packageId}`
