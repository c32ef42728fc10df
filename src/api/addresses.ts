/** The service's web origin. In a browser an empty one means the origin that served the page. */
export const BASE_URL = process.env.EXPO_PUBLIC_BASE_URL ?? ''
export const API_URL = `${BASE_URL}/api/v1`
