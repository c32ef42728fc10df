import type {FastifyTypeProvider} from 'fastify'

declare const passes: unique symbol

/** A JSON schema that knows the type of what passes it. */
export type Schema<T> = {
  readonly type?: string
  readonly nullable?: boolean
  readonly enum?: readonly unknown[]
  readonly items?: Schema<unknown>
  readonly properties?: Fields
  readonly [passes]?: T
}
export type Passing<S> = S extends Schema<infer T> ? T : unknown

type Fields = Readonly<Record<string, Schema<unknown>>>
type Required<F extends Fields> = {[K in keyof F]: Passing<F[K]>}
type Optional<F extends Fields> = {[K in keyof F]?: Passing<F[K]> | null}

export interface SchemaTypes extends FastifyTypeProvider {
  validator: Passing<this['schema']>
}

type Keywords = Readonly<Record<string, unknown>>

const schema = <T>(type: string, keywords: Keywords = {}) =>
  ({type, ...keywords}) as unknown as Schema<T>

/** Takes any value. The phone throws a refused upload away, so `uploads.ts` reads what it can instead. */
export const anything = () => ({}) as Schema<unknown>

/** A text of which something is left after trimming. */
export const filled = (maxLength = 500) => schema<string>('string', {pattern: '\\S', maxLength})
export const text = (maxLength = 5000) => schema<string>('string', {maxLength})
export const number = (keywords?: Keywords) => schema<number>('number', keywords)
export const integer = (keywords?: Keywords) => schema<number>('integer', keywords)
export const flag = () => schema<boolean>('boolean')
export const day = () => schema<string>('string', {format: 'date'})
/** The day of a log entry. Years before any vehicle are slips of the finger. */
export const dayOfRecord = () =>
  schema<string>('string', {
    format: 'date',
    formatMinimum: '1980-01-01',
    formatMaximum: '2099-12-31',
  })
export const moment = () => schema<string>('string', {format: 'date-time'})
export const oneOf = <T extends string>(...values: T[]) => schema<T>('string', {enum: values})
export const list = <T>(items: Schema<T>, keywords?: Keywords) =>
  schema<T[]>('array', {items, ...keywords})
/** An object with required fields, then optional ones. In an optional field null is as good as missing. */
export function record<R extends Fields, O extends Fields = Record<never, never>>(
  required: R,
  optional?: O,
) {
  const mayHold = Object.entries(optional ?? {}).map(([name, field]) => [name, orNull(field)])
  return schema<Required<R> & Optional<O>>('object', {
    required: Object.keys(required),
    properties: {...required, ...Object.fromEntries(mayHold)},
  })
}

function orNull(field: Schema<unknown>) {
  if (!field.type) return field
  return {...field, nullable: true, ...(field.enum && {enum: [...field.enum, null]})}
}

export const latitude = () => number({minimum: -90, maximum: 90})
export const longitude = () => number({minimum: -180, maximum: 180})
export const id = () => integer({minimum: 1, maximum: Number.MAX_SAFE_INTEGER})
export const money = () => number({minimum: 0, maximum: 1e12})
/** More than any tank holds is a slip of the decimal point. */
export const litres = () => number({minimum: 0, maximum: 2000})
export const MOST_ODOMETER = 10_000_000
export const odometer = () => number({minimum: 0, maximum: MOST_ODOMETER})

export const byId = record({id: id()})
export const ofVehicle = record({vehicle_id: id()})

/** Queries, paths and forms carry everything as text: give each field its schema's type. */
export function fromText(values: Record<string, unknown>, into: Schema<unknown>) {
  const typed = {...values}
  for (const [name, field] of Object.entries(into.properties ?? {})) {
    const value = typed[name]
    if (typeof value === 'string') typed[name] = parse(value.trim(), field.type) ?? value
  }
  return typed
}

function parse(value: string, type: string | undefined) {
  if (type === 'boolean') return {'1': true, true: true, '0': false, false: false}[value]
  if ((type === 'number' || type === 'integer') && value && Number.isFinite(Number(value))) {
    return Number(value)
  }
}
