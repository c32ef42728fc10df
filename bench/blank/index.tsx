import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {createSyncStoragePersister} from '@tanstack/query-sync-storage-persister'
import {QueryClient} from '@tanstack/react-query'
import {type Persister, PersistQueryClientProvider} from '@tanstack/react-query-persist-client'
import {registerRootComponent} from 'expo'
import {Text} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {KeyboardProvider} from 'react-native-keyboard-controller'
import {SafeAreaProvider} from 'react-native-safe-area-context'

/** The app's packages and root tree around one text. Its start is what the start benchmark compares with. */
const client = new QueryClient()
const persister = createSyncStoragePersister({storage: window.localStorage}) as Persister
const Stack = createNativeStackNavigator()

registerRootComponent(() => (
  <GestureHandlerRootView style={{flex: 1}}>
    <KeyboardProvider>
      <SafeAreaProvider>
        <PersistQueryClientProvider client={client} persistOptions={{persister}}>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="One" component={One} />
            </Stack.Navigator>
          </NavigationContainer>
        </PersistQueryClientProvider>
      </SafeAreaProvider>
    </KeyboardProvider>
  </GestureHandlerRootView>
))

function One() {
  return <Text role="button">One text</Text>
}
