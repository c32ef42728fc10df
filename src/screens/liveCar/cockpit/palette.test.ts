import {simulatedPhone} from '@/platform/simulated/phone'
import {applyChrome, cockpitDark, useCockpitThemeStore} from './palette'

const theme = () => useCockpitThemeStore.getState()

it("gives the cockpit a style's colours, with surfaces between its ground and its text", () => {
  const chrome = {bg: '#000000', text: '#FFB300', textDim: '#8A6100', border: '#FFB30026'}
  expect(applyChrome(cockpitDark, chrome)).toEqual({
    ...chrome,
    surface: '#120d00',
    surface2: '#1f1500',
    accent: cockpitDark.accent,
    accent2: cockpitDark.accent2,
    crit: cockpitDark.crit,
  })
  expect(applyChrome(cockpitDark)).toBe(cockpitDark)
})

it('remembers whether it is dark or light', async () => {
  theme().toggle()
  expect(theme().mode).toBe('light')
  await theme().loadSaved()
  useCockpitThemeStore.setState({mode: 'dark'})
  await theme().loadSaved()
  expect(theme().mode).toBe('light')

  simulatedPhone.stores.kv.set('obd_cockpit_theme_mode', 'Dark')
  await theme().loadSaved()
  expect(theme().mode).toBe('light')
})
