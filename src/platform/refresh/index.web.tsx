import {StyleSheet, View} from 'react-native'
import type {PullToRefresh as Binding} from './types'

export const PullToRefresh: Binding = ({button, children}) => (
  <View style={styles.fill}>
    {button}
    {children}
  </View>
)

const styles = StyleSheet.create({fill: {flex: 1}})
