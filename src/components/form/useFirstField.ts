import {useNavigation} from '@react-navigation/native'
import type {NativeStackNavigationProp} from '@react-navigation/native-stack'
import {type RefObject, useEffect, useRef} from 'react'
import type {TextInput} from 'react-native'
import type {RootRoutes} from '@/navigation/routes'
import {waitsForScreen} from '@/platform/keyboard'

/** Gives the field that a screen opens with the cursor and the keyboard, once the screen has slid in. */
export function useFirstField(): RefObject<TextInput | null> {
  const navigation = useNavigation<NativeStackNavigationProp<RootRoutes>>()
  const field = useRef<TextInput>(null)
  useEffect(() => {
    if (!waitsForScreen) {
      field.current?.focus()
      return
    }
    const off = navigation.addListener('transitionEnd', ({data}) => {
      if (data.closing) return
      off()
      field.current?.focus()
    })
    return off
  }, [navigation])
  return field
}
