import {
  ALL_FEATURES_ON,
  countryFlagEmoji,
  DEFAULT_REGION,
  getRegionProfile,
  hasFeature,
  setRegionProfile,
  subscribeRegionProfile,
} from '.'

afterEach(() => setRegionProfile(DEFAULT_REGION))

test('listeners hear of a real change only', () => {
  const listener = jest.fn()
  const stop = subscribeRegionProfile(listener)
  setRegionProfile({...DEFAULT_REGION, features: {...ALL_FEATURES_ON}})
  expect(listener).not.toHaveBeenCalled()

  const withoutWeather = {...DEFAULT_REGION, features: {...ALL_FEATURES_ON, weather: false}}
  setRegionProfile(withoutWeather)
  expect(listener.mock.calls).toEqual([[withoutWeather]])
  expect(getRegionProfile()).toBe(withoutWeather)
  expect(hasFeature('weather')).toBe(false)

  stop()
  setRegionProfile(DEFAULT_REGION)
  expect(listener).toHaveBeenCalledTimes(1)
})

test('a feature is on only when it is exactly true', () => {
  expect(hasFeature('weather', {...DEFAULT_REGION, features: {weather: 'true'}})).toBe(false)
})

test('flags stand for two-letter codes only', () => {
  expect(['vn', 'VN', 'VNM', 'V1', ''].map(countryFlagEmoji)).toEqual(['🇻🇳', '🇻🇳', '', '', ''])
})
