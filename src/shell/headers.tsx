import type {NavigationProp, RouteProp} from '@react-navigation/native'
import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'
import {type ReactNode, useMemo} from 'react'
import {HeaderButton} from '@/components/HeaderButton'
import {type Translate, useT} from '@/i18n'
import type {RootRoutes, RouteName} from '@/navigation/routes'
import {useFeature, useRegionVehicleStore} from '@/stores/region'
import {type Palette, useColors} from '@/stores/theme'
import {backButton} from './backButton'
import {ROUTE_TITLES} from './routeTable'

type HeaderOptions = NativeStackNavigationOptions

type Place = {
  route: RouteProp<RootRoutes, RouteName>
  navigation: NavigationProp<RootRoutes>
}

/** A header above the screen: the back arrow alone, then the title. */
export const standardHeader = (colors: Pick<Palette, 'surface' | 'text'>): HeaderOptions => ({
  headerShown: true,
  headerStyle: {backgroundColor: colors.surface},
  headerTintColor: colors.text,
  // A browser would take other letters than those of the screens.
  headerTitleStyle: {fontFamily: 'System', fontWeight: '600'},
  headerBackButtonDisplayMode: 'minimal',
  headerShadowVisible: false,
  ...backButton,
})

/** The header of each route of the root stack, in the current language and theme. */
export function useHeaders(): (place: Place) => HeaderOptions {
  const t = useT()
  const colors = useColors()
  return useMemo(() => {
    const standard = standardHeader(colors)
    return place => {
      const own = ownHeader(place, t, colors)
      const titleKey = ROUTE_TITLES[place.route.name]
      return titleKey
        ? {...standard, title: t(titleKey), ...own}
        : {...standard, headerShown: !!own, ...own}
    }
  }, [t, colors])
}

/** What a route's header has beyond the standard one. */
function ownHeader(
  {route, navigation}: Place,
  t: Translate,
  colors: Palette,
): HeaderOptions | undefined {
  const params = (route.params ?? {}) as {vehicleId?: number; mode?: string; year?: number}
  const right = (button: ReactNode): HeaderOptions => ({headerRight: () => button})

  switch (route.name) {
    case 'AddRefuel':
      return right(
        <HeaderButton
          icon="history"
          labelKey="refuels.title"
          onPress={() => navigation.navigate('RefuelsList')}
        />,
      )
    case 'AddOdometer':
      return right(
        <HeaderButton
          icon="history"
          labelKey="odometer.title"
          onPress={() => navigation.navigate('OdometerList', {vehicleId: params.vehicleId})}
        />,
      )
    case 'RefuelsList':
      return right(
        <FuelPricesHeaderButton
          color={colors.primary}
          onPress={vehicleId => navigation.navigate('FuelPrices', {vehicleId})}
        />,
      )
    case 'NearbyGarages':
      return params.mode === 'dangkiem' ? {title: t('nearby_garages.title_dangkiem')} : {}
    case 'KivoChat':
      return {title: 'Kivo (thử nghiệm)'}
    case 'YearReview':
      return {
        ...standardHeader({surface: '#0b1220', text: '#e8eef9'}),
        headerTitleStyle: {fontFamily: 'System', fontWeight: '800'},
        title: t('year_review.title', {year: params.year ?? ''}),
      }
  }
}

type FuelPricesProps = {onPress(vehicleId?: number): void; color: string}

/** Only where the active region has a price board. */
function FuelPricesHeaderButton({onPress, color}: FuelPricesProps) {
  const hasBoard = useFeature('fuel_price_board')
  if (!hasBoard) return null
  return (
    <HeaderButton
      icon="tags"
      labelKey="fuel_prices.title"
      color={color}
      onPress={() => onPress(useRegionVehicleStore.getState().overrideVehicleId ?? undefined)}
    />
  )
}
