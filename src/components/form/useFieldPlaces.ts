import {createContext, useCallback, useContext, useRef} from 'react'
import type {ScrollView, ScrollViewProps, View} from 'react-native'
import {whenOpen} from '@/platform/keyboard'

/** What a field tells its form. `leads`: what follows from it should be seen above the keyboard. */
type Places = {enter(field: View, leads?: boolean): void; leave(): void}

export const PlacesContext = createContext<Places | undefined>(undefined)

/** For the view of a field, or of several that belong together. */
export function useFieldPlace(leads?: boolean) {
  const places = useContext(PlacesContext)
  const ref = useRef<View>(null)
  return {
    ref,
    onFocus: () => ref.current && places?.enter(ref.current, leads),
    onBlur: places?.leave,
  }
}

/**
 * Keeps the field being typed in where it is on the screen, whatever comes late above it, and brings one
 * that leads to the top.
 */
export function useFieldPlaces() {
  const page = useRef<ScrollView>(null)
  /** The view around everything that scrolls. */
  const content = useRef<View>(null)
  const offset = useRef(0)
  const current = useRef<{field: View; y: number; isAtTop: boolean}>(null)

  function locate(field: View, tell: (y: number) => void) {
    if (content.current) field.measureLayout(content.current, (_x, y) => tell(y))
  }

  const places: Places = {
    enter(field, leads) {
      locate(field, y => {
        const entered = {field, y, isAtTop: false}
        current.current = entered
        if (!leads) return
        // Only the open keyboard makes room enough to scroll that far.
        whenOpen(() => {
          if (current.current !== entered) return
          entered.isAtTop = true
          page.current?.scrollTo({y: entered.y})
        })
      })
    },
    leave() {
      current.current = null
    },
  }

  const setPage = useCallback((view: ScrollView | null) => {
    page.current = view
  }, [])

  const scrolling: ScrollViewProps = {
    scrollEventThrottle: 16,
    onScroll: ({nativeEvent}) => {
      offset.current = nativeEvent.contentOffset.y
    },
    onScrollBeginDrag() {
      if (current.current) current.current.isAtTop = false
    },
    onContentSizeChange() {
      const held = current.current
      if (!held) return
      locate(held.field, y => {
        const moved = y - held.y
        held.y = y
        if (moved) {
          page.current?.scrollTo({y: held.isAtTop ? y : offset.current + moved, animated: false})
        }
      })
    },
  }
  return {page, setPage, content, places, scrolling}
}
