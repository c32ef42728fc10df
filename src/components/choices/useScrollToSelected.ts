import {useCallback, useEffect, useRef} from 'react'
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native'

const MARGIN = 12

type Key = string | number | null | undefined

/** Keeps the selected item of a row that scrolls sideways in view, with some room beside it. */
export function useScrollToSelected(selected: Key) {
  const ref = useRef<ScrollView>(null)
  const items = useRef(new Map<string, {x: number; width: number}>())
  const view = useRef({offset: 0, width: 0})
  // An id may be a number here and a text there.
  const wanted = String(selected)

  const reveal = useCallback(() => {
    const item = items.current.get(wanted)
    const {offset, width} = view.current
    if (!item || !width) return
    const [start, end] = [item.x - MARGIN, item.x + item.width + MARGIN]
    if (start >= offset && end <= offset + width) return
    ref.current?.scrollTo({x: Math.max(0, start), animated: false})
  }, [wanted])
  useEffect(reveal, [reveal])

  return {
    ref,
    onItemLayout: (key: Key) => (event: LayoutChangeEvent) => {
      const {x, width} = event.nativeEvent.layout
      items.current.set(String(key), {x, width})
      if (String(key) === wanted) reveal()
    },
    onScrollLayout: (event: LayoutChangeEvent) => {
      view.current.width = event.nativeEvent.layout.width
      reveal()
    },
    onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => {
      view.current.offset = event.nativeEvent.contentOffset.x
    },
    scrollEventThrottle: 32,
  }
}
