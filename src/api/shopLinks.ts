import {useQuery} from '@tanstack/react-query'
import {DAY_MS} from '@/data/durations'
import {build} from '@/platform/app'
import {apiClient} from './client/client'

/** Where the two adapters are sold. */
type ShopLinks = {kw905?: string; kw906?: string}

/** The server's pages, else those that the app was built with. */
export function useShopLinks(): {links: ShopLinks; isLoading: boolean} {
  const {data, isLoading} = useQuery({
    queryKey: ['shop-links'],
    queryFn: async () => (await apiClient.get<ShopLinks>('/shop-links')).data,
    staleTime: DAY_MS,
    gcTime: DAY_MS,
  })
  const {kw905, kw906} = build.shopLinks ?? {}
  return {links: {kw905: data?.kw905 || kw905, kw906: data?.kw906 || kw906}, isLoading}
}
