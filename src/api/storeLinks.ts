import {build} from '@/platform/app'

/** The app's page in the store. Not in `client/addresses.ts`, which is also read where there is no `build`. */
export const STORE_URL = `https://play.google.com/store/apps/details?id=${build.packageId}`
