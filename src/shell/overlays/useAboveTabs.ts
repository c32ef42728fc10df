import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useLetterSize} from '@/platform/letters'

/** Where a card over a screen ends, so that the tabs stay in reach. Large letters make them higher. */
export function useAboveTabs(): number {
  const {bottom} = useSafeAreaInsets()
  const growth = Math.min(Math.max(useLetterSize(), 1), HIGHEST_AT) - 1
  return bottom + USUAL + GROWTH * growth
}

const USUAL = 78
const GROWTH = 60
const HIGHEST_AT = 1.6
