import {StyleSheet, View} from 'react-native'
import {space} from '../look'
import {Text} from '../Text'
import {Spinner} from './Spinner'

/** With a text it also says what is on its way. */
export function LoadingView({text}: {text?: string}) {
  return (
    <View style={styles.fill}>
      <Spinner size="large" />
      {text && <Text tone="quiet">{text}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.m},
})
