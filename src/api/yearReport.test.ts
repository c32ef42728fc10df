import {readYearReport} from './yearReport'

it('reads the figures of an answer by whatever names it has', () => {
  const older = readYearReport({
    data: {
      years: ['2024', 2025],
      tong_tien_xang: 5_000_000,
      tong_tien_dich_vu: '1200000',
      year_review: {km: 900, fuel_cost: 1},
      overall_consumption: {l100: '6.4'},
      monthly: [{month: 1, chi_phi: '700000'}, {}],
      stations: [{cay_xang: 'PVOIL', count: 3}],
      by_category: ['Xăng'],
    },
  })
  expect(older).toMatchObject({
    years: [2024, 2025],
    total: 6_200_000,
    fuel: 5_000_000,
    km: 900,
    l100: 6.4,
    spending: [
      {month: 1, value: 700_000},
      {month: undefined, value: 0},
    ],
    stations: [{name: 'PVOIL', visits: 3}],
    categories: [],
    ownership: undefined,
  })
  // A month is charted by its fuel, and ranked by all that it cost.
  const months = readYearReport({monthly: [{thang: 1, tong_tien: 500_000, chi_phi: 3_000_000}]})
  expect([months.spending[0]?.value, months.costs[0]?.value]).toEqual([500_000, 3_000_000])
  expect(readYearReport({data: {avg_consumption: -3}})).toMatchObject({
    total: undefined,
    l100: undefined,
    spending: [],
  })
})
