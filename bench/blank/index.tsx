import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {registerRootComponent} from 'expo'
import {Text} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {KeyboardProvider} from 'react-native-keyboard-controller'
import {SafeAreaProvider} from 'react-native-safe-area-context'

/** The app's packages and root tree around one text. Its start is what the start benchmark compares with. */
const client = new QueryClient()
const Stack = createNativeStackNavigator()

registerRootComponent(() => (
  <GestureHandlerRootView style={{flex: 1}}>
    <KeyboardProvider>
      <SafeAreaProvider>
        <QueryClientProvider client={client}>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="One" component={One} />
            </Stack.Navigator>
          </NavigationContainer>
        </QueryClientProvider>
      </SafeAreaProvider>
    </KeyboardProvider>
  </GestureHandlerRootView>
))

function One() {
  return <Text role="button">One text</Text>
}
