export function mapValues<Key extends string, Source, Result>(
  record: Readonly<Record<Key, Source>>,
  change: (value: Source) => Result,
): Record<Key, Result> {
  const entries = Object.entries<Source>(record).map(([key, value]) => [key, change(value)])
  return Object.fromEntries(entries) as Record<Key, Result>
}

/** Reads one value after the other, in the record's order. */
export async function readEach<Key extends string, Source>(
  record: Readonly<Record<Key, Source>>,
  read: (source: Source) => Promise<number | null>,
): Promise<Record<Key, number | null>> {
  const values = mapValues(record, (): number | null => null)
  for (const key in record) values[key] = await read(record[key])
  return values
}
