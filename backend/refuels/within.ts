export type Period = {from?: string | null; to?: string | null}

/** What happened in a period. If that is all, it is the same list, of which much may be known already. */
export function within<One extends {ngay: string}>(all: readonly One[], {from, to}: Period) {
  const some = all.filter(({ngay}) => ngay >= (from ?? '') && ngay <= (to ?? '9'))
  return some.length === all.length ? all : some
}
