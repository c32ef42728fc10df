import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon} from './Icon'
import {radius, space, type} from './look'

type Props = {
  message: string
  /** What the user can do about it. */
  children?: ReactNode
}

/** A failure told inside a screen that goes on working. */
export function ErrorBox({message, children}: Props) {
  const {error, text, surface} = useColors()
  return (
    <View role="alert" style={[styles.box, {backgroundColor: surface, borderColor: error}]}>
      <View style={styles.row}>
        <View style={styles.mark}>
          <Icon name="exclamation-circle" size={16} color={error} />
        </View>
        <Text style={[styles.message, {color: text}]}>{message}</Text>
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {gap: space.m, padding: space.m, borderWidth: 1, borderRadius: radius.control},
  row: {flexDirection: 'row', gap: space.s},
  mark: {height: type.body.lineHeight, justifyContent: 'center'},
  message: {...type.body, flex: 1},
})
