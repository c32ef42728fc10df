/** How a value is stored as text. For a damaged text `parse` throws or gives undefined. */
export type Shape<Value> = {
  parse(text: string): Value | undefined
  format(value: Value): string
}

export const text: Shape<string> = {
  parse: text => text || undefined,
  format: text => text,
}

export const flag: Shape<boolean> = {
  parse: text => ({'1': true, '0': false})[text],
  format: value => (value ? '1' : '0'),
}

export const number: Shape<number> = {
  parse: text => (text.trim() && Number.isFinite(Number(text)) ? Number(text) : undefined),
  format: String,
}

export const oneOf = <Word extends string>(...words: readonly Word[]): Shape<Word> => ({
  parse: text => words.find(word => word === text),
  format: word => word,
})

/** JSON of a value that `isOne` accepts. If `isOne` throws, the text counts as damaged. */
export const json = <Value>(isOne: (value: Value) => unknown): Shape<Value> => ({
  parse(text) {
    const value = JSON.parse(text)
    return isOne(value) ? value : undefined
  },
  format: value => JSON.stringify(value),
})
