/** What fuel costs, in đồng: no litre costs as little or more. */
const LITRE_PRICES = {above: 10_000, to: 100_000}
const USUAL_PRICE = 21_000

export const isLitrePrice = (amount: number): boolean =>
  amount > LITRE_PRICES.above && amount <= LITRE_PRICES.to

/** How many times more or less than usual, for comparing. */
export const oddness = (price: number, usual = USUAL_PRICE): number =>
  Math.abs(Math.log(price / usual))

/** Without a printed price, what was paid for a litre is doubted sooner. */
export const isUsualPrice = (price: number): boolean => oddness(price) < Math.log(2)
