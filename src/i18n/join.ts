type Joined<Parts> = Parts extends [infer One, ...infer Others] ? One & Joined<Others> : unknown

/** One object of them all. Spread into a literal, thousands of texts would hold up every start. */
export const join = <Parts extends object[]>(...parts: Parts): Joined<Parts> =>
  Object.assign({}, ...parts)
