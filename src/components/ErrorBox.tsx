import {StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon} from './Icon'
import {radius, space, type} from './look'

/** Why a form couldn't be saved, while it goes on working. */
export function ErrorBox({message}: {message: string}) {
  const {error, text, surface} = useColors()
  return (
    <View role="alert" style={[styles.box, {backgroundColor: surface, borderColor: error}]}>
      <View style={styles.mark}>
        <Icon name="exclamation-circle" size={16} color={error} />
      </View>
      <Text style={[styles.message, {color: text}]}>{message}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: space.s,
    padding: space.m,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  mark: {height: type.body.lineHeight, justifyContent: 'center'},
  message: {...type.body, flex: 1},
})
