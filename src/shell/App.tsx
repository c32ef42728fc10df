import {DarkTheme, DefaultTheme, NavigationContainer, type Theme} from '@react-navigation/native'
import {StatusBar} from 'expo-status-bar'
import {useMemo} from 'react'
import {StyleSheet} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {KeyboardProvider} from 'react-native-keyboard-controller'
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context'
import {ServerCache} from '@/api/cache/ServerCache'
import {AppOpenAdManager} from '@/components/ads/AppOpenAdManager'
import {letOpen} from '@/components/aloud/announce'
import {LiveRegion} from '@/components/aloud/LiveRegion'
import {ignoreDoubleTap, TapShield} from '@/components/dialogs/TapShield'
import {SuccessPulse} from '@/components/form/SuccessPulse'
import {navigationRef} from '@/navigation/ref'
import {KivoFloatingButton} from '@/screens/kivo/button/KivoFloatingButton'
import {useThemeStore} from '@/stores/theme'
import {AppErrorBoundary} from './AppErrorBoundary'
import {AppLoader} from './AppLoader'
import {AppAlertHost} from './overlays/AppAlertHost'
import {ObdAutoConnect} from './overlays/autoConnect/ObdAutoConnect'
import {NetworkStatusToast} from './overlays/NetworkStatusToast'
import {ObdSessionBanner} from './overlays/ObdSessionBanner'
import {QuestionHost} from './overlays/QuestionHost'
import RootNavigator from './RootNavigator'

export function App() {
  const mode = useThemeStore(state => state.mode)
  const theme = useNavigationTheme()
  return (
    <AppErrorBoundary>
      <StatusBar style={mode === 'dark' ? 'light' : 'dark'} />
      <GestureHandlerRootView style={styles.fill}>
        <KeyboardProvider>
          {/* Without these metrics nothing is drawn until the phone has measured its window. */}
          <SafeAreaProvider initialMetrics={initialWindowMetrics}>
            <ServerCache>
              <AppLoader>
                <NavigationContainer
                  ref={navigationRef}
                  theme={theme}
                  documentTitle={documentTitle}
                  onStateChange={greetScreen}
                >
                  <RootNavigator />
                  {/* First, so that all notices and questions lie above it. */}
                  <KivoFloatingButton />
                  <ObdSessionBanner />
                  <ObdAutoConnect />
                  <NetworkStatusToast />
                  <SuccessPulse />
                  <QuestionHost />
                  <AppAlertHost />
                  <AppOpenAdManager />
                  <LiveRegion />
                  <TapShield />
                </NavigationContainer>
              </AppLoader>
            </ServerCache>
          </SafeAreaProvider>
        </KeyboardProvider>
      </GestureHandlerRootView>
    </AppErrorBoundary>
  )
}

function useNavigationTheme(): Theme {
  const mode = useThemeStore(state => state.mode)
  const colors = useThemeStore(state => state.colors)
  return useMemo(() => {
    const base = mode === 'dark' ? DarkTheme : DefaultTheme
    return {
      ...base,
      colors: {
        primary: colors.primary,
        background: colors.background,
        card: colors.surface,
        text: colors.text,
        border: colors.border,
        notification: colors.error,
      },
    }
  }, [mode, colors])
}

let front: string | undefined

/** Lets a screen that has come to the front open before it is touched or talked over. */
function greetScreen() {
  const screen = navigationRef.getCurrentRoute()?.key
  if (screen === front) return
  front = screen
  ignoreDoubleTap()
  letOpen()
}

const documentTitle = {formatter: () => 'Tarquel'}

const styles = StyleSheet.create({fill: {flex: 1}})
