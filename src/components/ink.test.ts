import {renderHook} from '@testing-library/react'
import {darkColors, lightColors, useThemeStore} from '@/stores/theme'
import {contrast, readableOn, useInk} from './ink'

const READABLE = 4.5

test.each([
  ['dark', darkColors],
  ['light', lightColors],
] as const)(
  'every coloured text of the %s theme can be read wherever it stands',
  (mode, colors) => {
    useThemeStore.setState({mode, colors})
    const {current: ink} = renderHook(useInk).result
    for (const ground of [colors.background, colors.surface, colors.card]) {
      for (const text of [...Object.values(ink), colors.text]) {
        expect(contrast(ground, text)).toBeGreaterThanOrEqual(READABLE)
      }
    }
  },
)

test('a colour changes only as far as it must', () => {
  expect(contrast('#000000', '#ffffff')).toBeCloseTo(21)
  expect(readableOn('#ffffff', '#92400e')).toBe('#92400e')
  expect(readableOn('#ffffff', '#ffff00')).toMatch(/^#(..)\1/)
  expect(contrast(readableOn('#808080', '#808080'), '#808080')).toBeGreaterThan(READABLE)
})
