const origin: string = process.env.EXPO_PUBLIC_BASE_URL ?? ''

/** The service's web address as one would write it on paper; a build without one names the app. */
export const WEB_HOST = origin.replace(/^https?:\/\//, '').replace(/\/.*$/, '') || 'Tarquel'
