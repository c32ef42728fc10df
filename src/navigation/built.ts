import type {ScreenName} from './routes'

let stands: (name: ScreenName) => boolean = () => true

/** `shell/` knows which screens stand. */
export function connectScreens(given: typeof stands): void {
  stands = given
}

/** Whether a button to that screen has anywhere to lead; without it, the button is left out. */
export const isBuilt = (name: ScreenName): boolean => stands(name)
