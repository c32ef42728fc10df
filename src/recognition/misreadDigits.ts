/** What readers of photos take digits for. */
const LOOKALIKES: Readonly<Record<string, string>> = {
  O: '0',
  o: '0',
  Q: '0',
  D: '0',
  I: '1',
  i: '1',
  l: '1',
  '|': '1',
  '!': '1',
  Z: '2',
  S: '5',
  B: '8',
}
const LETTERS = Object.keys(LOOKALIKES).join('')
const EACH = new RegExp(`[${LETTERS}]`, 'g')

/** "4931Z" as 49312. */
export const inDigits = (written: string): string =>
  written.replace(EACH, letter => LOOKALIKES[letter] ?? letter)

/** A number that begins with a digit, and has letters among them or at its end. */
const NUMBER =
  /(?<![\p{L}\d])\d(?:[\dOolI|]|[ZSB](?=[.,]?\d))*(?:[.,](?:[\dOolI|]|[ZSB](?=[.,]?\d))+)*(?![\p{L}\d])/gu
/** "3,1l" and "20l" may be litres. */
const LITRES = /^[\dOo.,]*\dl$/
const IS_NO_UNIT = /^(?: ?l(?:ít|it)?(?!\p{L})|[/:-]\d)/iu

/** A text whose numbers have no letters among their digits: "3,ll L" becomes "3,11 L". */
export const withDigitsMended = (text: string): string =>
  text.replace(NUMBER, (number, place: number) => {
    const isUnit = LITRES.test(number) && !IS_NO_UNIT.test(text.slice(place + number.length))
    return isUnit ? `${inDigits(number.slice(0, -1))}l` : inDigits(number)
  })

/** A day, a month or a year with a digit among its letters. */
const PART_OF_DATE = new RegExp(
  `(?:(?<![\\p{L}\\d])|(?<=[ÀAàa][Yy]))(?=[${LETTERS}]*\\d)(?:[\\d${LETTERS}]{4}|[\\d${LETTERS}]{2})(?![\\p{L}\\d])`,
  'gu',
)

/** "l4/03/2O26" as "14/03/2026". */
export const withDatesMended = (text: string): string => text.replace(PART_OF_DATE, inDigits)
