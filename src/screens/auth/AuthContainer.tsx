import type {ReactNode} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {CONTENT_WIDTH, space} from '@/components/look'
import {AboveKeyboard} from '@/platform/keyboard'
import {BgPattern} from './BgPattern'
import {C} from './palette'

export function AuthContainer({children}: {children: ReactNode}) {
  return (
    <Ground color={C.bg} style={styles.fill}>
      <BgPattern />
      <AboveKeyboard style={styles.fill}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          {children}
        </ScrollView>
      </AboveKeyboard>
    </Ground>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    alignSelf: 'center',
    padding: space.xl,
  },
})
