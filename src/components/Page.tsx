import type {ReactNode, RefCallback} from 'react'
import {type ScrollView, type ScrollViewProps, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {KeyboardScroll} from '@/platform/keyboard'
import {useColors} from '@/stores/theme'
import {AppBgPattern} from './AppBgPattern'
import {ErrorBox} from './ErrorBox'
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

type FormProps = ScrollViewProps & {
  ref?: RefCallback<ScrollView>
  /** Why the form couldn't be saved; stands above everything else. */
  error?: string | null
}

/** One scrolling column that keeps the field being typed in above the keyboard. */
export function FormPage({error, children, contentContainerStyle, ...props}: FormProps) {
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
      >
        {!!error && <ErrorBox message={error} />}
        {children}
      </KeyboardScroll>
    </Page>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  form: {...formWide, padding: space.l, gap: space.l},
})
