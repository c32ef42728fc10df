import type {Backend} from '../backend'

/** Made-up addresses of the shop that sells the adapters. */
export function shopRoutes({api}: Backend) {
  api.get('/shop-links', () => ({
    kw905: 'https://shop.example/kw905',
    kw906: 'https://shop.example/kw906',
  }))
}
