import {enDictionary} from '@/i18n/en'
import {jaDictionary} from '@/i18n/ja'
import {DICTIONARIES} from '@/i18n/translate'

// Tests switch languages without waiting for them to load.
Object.assign(DICTIONARIES, {en: enDictionary, ja: jaDictionary})

// jsdom has no media queries, and the icon font loads only in a real browser.
window.matchMedia ??= query =>
  ({
    matches: false,
    media: query,
    addEventListener: () => {},
    removeEventListener: () => {},
    addListener: () => {},
    removeListener: () => {},
  }) as unknown as MediaQueryList

// Navigators measure their frame; without a layout there is nothing to observe.
window.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
}

jest.mock('@expo/vector-icons/FontAwesome5', () => ({
  __esModule: true,
  default: ({name}: {name: string}) => {
    const {createElement} = jest.requireActual('react')
    return createElement('i', {'data-icon': name})
  },
}))

// jsdom knows no notches either.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)

jest.mock('@/platform/vectorMap/VectorMap', () => jest.requireActual('./mapRecorder'))
