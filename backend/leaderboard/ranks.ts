export type Score = {id: number; value: number}

const TOP = 10

/** Highest first; equal values share a rank, and those after them keep their place: 1, 2, 2, 4. */
export function ranked<One extends Score>(scores: One[]): (One & {rank: number})[] {
  const sorted = scores
    .filter(({value}) => value > 0)
    .sort((one, other) => other.value - one.value || one.id - other.id)
  return sorted.map(score => ({
    ...score,
    rank: 1 + sorted.findIndex(({value}) => value === score.value),
  }))
}

export const isInTop = ({rank}: {rank: number}) => rank <= TOP
