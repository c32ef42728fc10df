import {createContext, useContext} from 'react'
import {type TextKey, useT} from '@/i18n'

export type Length = 'usual' | 'long' | 'none'

export const LengthContext = createContext<Length>('usual')

/** The app's own texts, so that a sample is as long as the real thing in each language. */
export function useSampleText(): (key: TextKey) => string {
  const t = useT()
  const length = useContext(LengthContext)
  return key => {
    if (length === 'none') return ''
    return length === 'long' ? `${t(key)}. ${t('odometer.prefilled_hint')}` : t(key)
  }
}
