import type {Backend} from '../backend'

/** Made-up pages: nothing is sold here. */
export function shopRoutes({api}: Backend) {
  api.get('/shop-links', () => ({
    kw905: 'https://shop.example/kw905',
    kw906: 'https://shop.example/kw906',
  }))
}
