import {type RefObject, useCallback, useEffect, useRef} from 'react'
import {Keyboard, type ScrollView, type TextInput, type View} from 'react-native'

/**
 * When the keyboard comes up for this field, the form scrolls it to the top, so that what follows from it
 * is seen too. Its block stands right in the form's column.
 */
export function useFieldAtTop(field: RefObject<TextInput | null>) {
  const page = useRef<ScrollView | null>(null)
  const block = useRef<View>(null)
  useEffect(() => {
    const opening = Keyboard.addListener('keyboardDidShow', () => {
      if (!field.current?.isFocused()) return
      block.current?.measure((_x, y) => page.current?.scrollTo({y}))
    })
    return () => opening.remove()
  }, [field])

  const setPage = useCallback((view: ScrollView | null) => {
    page.current = view
  }, [])
  return {setPage, block, scrollToStart: () => page.current?.scrollTo({y: 0})}
}
