import {StyleSheet} from 'react-native'
import {space} from '@/components/look'
import {Text} from '@/components/Text'

export const SectionHeader = ({children}: {children: string}) => (
  <Text bold role="heading" kind="caption" tone="quiet" style={styles.title}>
    {children}
  </Text>
)

const styles = StyleSheet.create({
  title: {
    marginTop: space.m,
    marginLeft: space.xs,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
})
