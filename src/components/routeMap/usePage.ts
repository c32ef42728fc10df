import {useEffect, useMemo, useState} from 'react'
import {useT} from '@/i18n'
import {useThemeStore} from '@/stores/theme'
import type {Surroundings} from './pages'

type Pages = typeof import('./pages')

/**
 * The page that `write` makes, made again when `write` changes. Undefined until its code is
 * there, which has a whole map library in it and so isn't loaded with the app; null if it can't be.
 */
export function usePage(write: (pages: Pages, app: Surroundings) => string) {
  const t = useT()
  const theme = useThemeStore(({mode}) => mode)
  const [pages, setPages] = useState<Pages | null>()
  useEffect(() => {
    import('./pages').then(setPages, () => setPages(null))
  }, [])
  return useMemo(
    () =>
      pages &&
      write(pages, {
        theme,
        loadError: t('route_map.load_error'),
        retry: t('common.retry'),
        speedUnit: t('route_map.speed_unit'),
        zoomIn: t('obd.map_zoom_in'),
        zoomOut: t('obd.map_zoom_out'),
        follow: t('route_map.follow_a11y'),
      }),
    [pages, write, theme, t],
  )
}
