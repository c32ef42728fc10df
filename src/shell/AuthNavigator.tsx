import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {StatusBar} from 'expo-status-bar'
import {useEffect, useState} from 'react'
import {LoginScreen} from '@/screens/auth/LoginScreen'
import {OnboardingScreen} from '@/screens/auth/OnboardingScreen'
import {onboardingSeen} from '@/screens/auth/onboardingFlag'
import {C} from '@/screens/auth/palette'
import {Starting} from './Starting'

type AuthRoutes = {Onboarding: undefined; Login: undefined}

const Stack = createNativeStackNavigator<AuthRoutes>()

export function AuthNavigator() {
  const [seen, setSeen] = useState<boolean>()

  useEffect(() => {
    onboardingSeen().then(setSeen)
  }, [])

  if (seen === undefined) return <Starting />
  return (
    <>
      <StatusBar style="light" />
      <Stack.Navigator
        initialRouteName={seen ? 'Login' : 'Onboarding'}
        screenOptions={{headerShown: false, contentStyle: {backgroundColor: C.bg}}}
      >
        <Stack.Screen name="Onboarding" component={OnboardingScreen} />
        <Stack.Screen name="Login" component={LoginScreen} />
      </Stack.Navigator>
    </>
  )
}
