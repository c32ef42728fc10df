import type {TripRoutes} from '@/api/tripRoutes'
import {ErrorView} from '@/components/states/ErrorView'
import {NoteLine} from '@/components/states/NoteLine'
import {Spinner} from '@/components/states/Spinner'
import {useT} from '@/i18n'

type Props = {isLoaded: boolean; routes: TripRoutes; height: number}

/** Why there is no map: the way is still to come, couldn't be had, or was never recorded. */
export function MissingRoute({isLoaded, routes, height}: Props) {
  const t = useT()
  if (!isLoaded && routes.isError)
    return <ErrorView message={t('route_map.load_error')} onRetry={routes.retry} />
  if (!isLoaded && routes.isLoading) return <Spinner style={{height}} />
  return <NoteLine icon="route" text={t('gps_trips.distance_trend_empty')} />
}
