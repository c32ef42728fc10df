/**
 * A benchmark file (`name.bench.ts`) exports a function that measures and returns its figures.
 * Figures are ratios within one run wherever possible, so that they mean the same on any machine.
 */
export type Figure = {
  name: string
  value: number
  unit: string
  /** The run fails above this. */
  atMost?: number
  /** The run fails below this. */
  atLeast?: number
}

export type Benchmark = () => Promise<Figure[]> | Figure[]

/** Each figure at its lowest of three rounds. Other work of the machine can only make it higher. */
export async function bestOfThree<Name extends string>(
  measure: () => Promise<Record<Name, number>>,
): Promise<(figure: Name) => number> {
  const rounds = [await measure(), await measure(), await measure()]
  return figure => Math.min(...rounds.map(round => round[figure]))
}

export const middle = (times: number[]) =>
  times.sort((a, b) => a - b)[times.length >> 1] ?? Number.NaN

/** The mean time of one call in microseconds, after a warm-up, best of five rounds. */
export function microseconds(work: (round: number) => unknown, calls = 20_000): number {
  const rounds = Array.from({length: 6}, () => {
    const start = performance.now()
    for (let call = 0; call < calls; call++) work(call)
    return ((performance.now() - start) * 1000) / calls
  })
  return Math.min(...rounds.slice(1))
}
