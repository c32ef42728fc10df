import {useWindowDimensions} from 'react-native'
import {formWide, space} from '@/components/look'
import {useLetterSize} from '@/platform/letters'

const WIDE_WINDOW = 900
const LOW_COLUMN = 640
const WIDEST_COLUMN = 1280
/** With less for each half, cards don't stand beside each other. */
const NARROWEST_HALF = 130

/** How much room the cards have. */
export function useHomeLayout() {
  const {width, height} = useWindowDimensions()
  const letterSize = useLetterSize()
  const isLandscape = width > height
  const wide = width < WIDE_WINDOW ? LOW_COLUMN : Math.min(width * 0.85, WIDEST_COLUMN)
  const column = isLandscape ? wide : formWide.maxWidth
  const half = (Math.min(width, column) - 2 * space.l - space.m) / 2
  return {column, isLandscape, isStacked: half / letterSize < NARROWEST_HALF}
}
