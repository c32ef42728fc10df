/**
 * Whose session the app works for. Every sign-in and every logout raises the number: work that waits
 * on anything notes it first and compares before it writes, sends or shows.
 */
let number = 0
let ending = false

export const sessionNumber = (): number => number

/** True while a logout wipes this phone: nothing may write the account's data again. */
export const sessionIsEnding = (): boolean => ending

export function sessionBegins(): void {
  number += 1
}

export function sessionEnds(): void {
  number += 1
  ending = true
}

export function sessionEnded(): void {
  ending = false
}
