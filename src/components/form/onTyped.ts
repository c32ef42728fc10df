import {createContext} from 'react'

/** Hears of every text field below it that something was typed. */
export const OnTyped = createContext<(() => void) | undefined>(undefined)
