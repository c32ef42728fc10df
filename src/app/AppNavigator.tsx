import {createNativeStackNavigator} from '@react-navigation/native-stack'
import type {RootRoutes} from '@/navigation/routes'
import {useColors} from '@/stores/theme'
import {screenNamed} from './builtScreens'
import {useHeaders} from './headers'
import {ServicesStack, ThemedTabNavigator} from './nestedNavigators'
import {ROUTES} from './routeTable'

const Stack = createNativeStackNavigator<RootRoutes>()

/** Everything that a signed-in user can reach: the tabs first, every other screen above them. */
export function AppNavigator() {
  const colors = useColors()
  const header = useHeaders()

  return (
    <Stack.Navigator
      screenOptions={{headerShown: false, contentStyle: {backgroundColor: colors.background}}}
    >
      <Stack.Screen name="Tabs" component={ThemedTabNavigator} />
      {ROUTES.map(name => (
        <Stack.Screen
          key={name}
          name={name}
          component={name === 'Services' ? ServicesStack : screenNamed(name)}
          options={header}
        />
      ))}
    </Stack.Navigator>
  )
}
