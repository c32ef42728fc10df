import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'
import {Text} from '../Text'

type Props = {children: ReactNode; style?: StyleProp<TextStyle>}

/** Names the cards or rows below it. */
export const SectionTitle = ({children, style}: Props) => (
  <Text bold role="heading" kind="small" tone="quiet" style={[styles.title, style]}>
    {children}
  </Text>
)

const styles = StyleSheet.create({title: {textTransform: 'uppercase'}})
