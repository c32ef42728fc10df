import {round} from '@/data/figures'
import type {Language} from '../http/language'
import {cellOf, headingOf} from './columns'

type Row = Readonly<Record<string, unknown>>

/** Tells spreadsheets that the file is UTF-8. Without it they garble Vietnamese. */
const UTF8_MARK = '\uFEFF'

type Reader = {language: Language; country: string}

/**
 * A table for spreadsheets, without fields that hold a list or another record. Its usual columns are named
 * even while it has no rows.
 */
export function csvOf(rows: readonly Row[], usual: readonly string[], reader: Reader): string {
  const {language} = reader
  const point = decimalPoint(reader)
  const told = rows.flatMap(row => Object.keys(row).filter(name => row[name] !== undefined))
  const names = [...new Set([...usual, ...told])].filter(name =>
    rows.every(row => isPlain(row[name])),
  )
  const lines = [
    names.map(name => headingOf(name, language)),
    ...rows.map(row => names.map(name => cellOf(name, row[name], language))),
  ]
  return (
    UTF8_MARK +
    lines.map(cells => `${cells.map(value => cell(value, point)).join(',')}\r\n`).join('')
  )
}

const isPlain = (value: unknown) => typeof value !== 'object' || value === null

/** A spreadsheet reads figures as its computer's language and country write them. */
const decimalPoint = ({language, country}: Reader): string =>
  new Intl.NumberFormat(`${language}-${country}`)
    .formatToParts(0.5)
    .find(({type}) => type === 'decimal')?.value ?? '.'

function cell(value: unknown, point: string): string {
  if (value === null || value === undefined) return ''
  if (typeof value === 'number') return quoted(figure(value).replace('.', point))
  if (typeof value !== 'string') return String(value)
  // A note that begins like a formula would be run as one.
  return quoted(/^[\s]*[=+\-@]|^[\t\r]/.test(value) ? `'${value}` : value)
}

/** Never with three decimals: a computer set to another country would take 23.419 for thousands. */
const figure = (value: number) => String(round(value, 2))

const quoted = (text: string) => (/[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text)
