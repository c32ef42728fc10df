import {solarToLunar} from './lunar'

it.each<[solar: string, lunar: string]>([
  ['9/2/2024', '30/12/2023'],
  ['10/2/2024', '1/1/2024'],
  ['21/3/2023', '30/2/2023'],
  ['22/3/2023', '1/2/2023 leap'],
  ['20/4/2023', '1/3/2023'],
  ['23/5/2020', '1/4/2020 leap'],
  ['25/7/2025', '1/6/2025 leap'],
  ['23/8/2025', '1/7/2025'],
  ['17/9/2024', '15/8/2024'],
  // Early in the year one is still in the year before.
  ['1/1/2026', '13/11/2025'],
  ['16/2/2026', '29/12/2025'],
  ['17/2/2026', '1/1/2026'],
  ['21/12/2033', '30/11/2033'],
  ['22/12/2033', '1/11/2033 leap'],
  // The mean moon is a day ahead of the real one.
  ['7/5/2054', '30/3/2054'],
  ['9/4/2062', '30/2/2062'],
])('%s is %s', (solar, lunar) => {
  const [day = 0, month = 0, year = 0] = solar.split('/').map(Number)
  const date = solarToLunar(day, month, year)
  expect(`${date.day}/${date.month}/${date.year}${date.leap ? ' leap' : ''}`).toBe(lunar)
})
