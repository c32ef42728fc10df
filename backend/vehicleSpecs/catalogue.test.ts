import {brands, modelById, modelNamed, models, specs} from './catalogue'

it('has a number of its own for every model and version', () => {
  for (const rows of [brands, models, specs]) {
    expect(new Set(rows.map(({id}) => id)).size).toBe(rows.length)
  }
  const withVersion = new Set(specs.map(spec => spec.model_id))
  expect(models.filter(({id, brand_id}) => !brand_id || !withVersion.has(id))).toEqual([])
})

it('finds each model by its own name, also before the name of a version', () => {
  for (const row of modelById.values())
    for (const version of ['', ' 2024']) {
      expect([row.name, modelNamed(row.brand, row.name + version)]).toEqual([row.name, row])
    }
})

it('holds no figure that a slip of the finger would explain', () => {
  const odd = specs.filter(
    ({tank, comb, battery, range_km, year_from, year_to, is_ev}) =>
      (tank !== null && (is_ev || tank < 3 || tank > 100)) ||
      (comb !== null && (comb < 1 || comb > 15)) ||
      (battery !== null && (!is_ev || battery < 1 || battery > 130)) ||
      (range_km !== null && (!is_ev || range_km < 50 || range_km > 700)) ||
      (year_to !== null && year_to < (year_from ?? 0)),
  )
  expect(odd).toEqual([])
})
