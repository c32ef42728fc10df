import {createContext, useContext} from 'react'

/** What a refused save said, by the server's names for the fields. */
export type FieldErrors = Readonly<Record<string, string>>

export const FieldErrorsContext = createContext<FieldErrors>({})

export const useFieldErrors = (): FieldErrors => useContext(FieldErrorsContext)
