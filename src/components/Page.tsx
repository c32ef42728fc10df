import type {ReactNode} from 'react'
import {type ScrollViewProps, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {KeyboardScroll} from '@/platform/keyboard'
import {useColors} from '@/stores/theme'
import {AppBgPattern} from './AppBgPattern'
import {formWide, space} from './look'

/** What every screen stands on. */
export function Page({children}: {children: ReactNode}) {
  const {background} = useColors()
  return (
    <View style={[styles.page, {backgroundColor: background}]}>
      <AppBgPattern />
      {children}
    </View>
  )
}

/** One scrolling column that keeps the field being typed in above the keyboard. */
export function FormPage({contentContainerStyle, ...props}: ScrollViewProps) {
  const {bottom} = useSafeAreaInsets()
  return (
    <Page>
      <KeyboardScroll
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.form,
          {paddingBottom: space.xl + bottom},
          contentContainerStyle,
        ]}
        {...props}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  form: {...formWide, padding: space.l, gap: space.l},
})
