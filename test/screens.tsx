import {
  CommonActions,
  createNavigationContainerRef,
  NavigationContainer,
  type ParamListBase,
} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClientProvider} from '@tanstack/react-query'
import {act, configure, fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {ComponentType} from 'react'
import {Text} from 'react-native'
import {queryClient} from '@/api/cache/queryClient'
import {answer, useQuestions} from '@/platform/dialogs'

// On a busy machine a whole screen may take longer than the usual second.
configure({asyncUtilTimeout: 60_000})

// biome-ignore lint/suspicious/noExplicitAny: each screen declares the props of its own route
type Screens = Record<string, ComponentType<any>>

const Stack = createNativeStackNavigator<ParamListBase>()

export const Elsewhere = () => <Text>Elsewhere</Text>

/** Opens one of the screens on top of a plain "Home", with the app's own query cache. */
export async function openScreen(screens: Screens, name: string, params?: object) {
  const navigation = createNavigationContainerRef<ParamListBase>()
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          {Object.entries({Home: Elsewhere, ...screens}).map(([route, component]) => (
            <Stack.Screen key={route} name={route} component={component} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </QueryClientProvider>,
  )
  await act(async () => navigation.dispatch(CommonActions.navigate(name, params)))
  return {
    navigation,
    routes: () => navigation.getRootState()?.routes.map(route => route.name),
  }
}

/** By its name, or by a part of one such as "Close: Receipt", which says what a short word is about. */
export const press = async (name: string | RegExp) => {
  const isMeant = (heard: string) => heard === name || heard.split(': ').includes(String(name))
  await act(async () => {
    fireEvent.click(screen.getByRole('button', {name: name instanceof RegExp ? name : isMeant}))
  })
}

export const field = (label: string | RegExp) =>
  screen.getByLabelText<HTMLInputElement>(label, {selector: 'input, textarea'})

export const type = (label: string | RegExp, value: string) =>
  fireEvent.change(field(label), {target: {value}})

/** Waits for the question with that title or message, and answers it by one of its buttons. */
export async function reply(words: string, button?: string) {
  const question = await waitFor(() => {
    const [first] = useQuestions.getState().waiting
    expect([first?.title, first?.message]).toContain(words)
    return first
  })
  const chosen = question?.buttons?.find(({text}) => text === button)
  if (question) await act(async () => answer(question, chosen))
}
