import {StyleSheet, Text} from 'react-native'
import {useInk} from '@/components/ink'
import {space} from '@/components/look'

export function SectionHeader({children}: {children: string}) {
  const {textSecondary} = useInk()
  return (
    <Text role="heading" style={[styles.title, {color: textSecondary}]}>
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  title: {
    marginTop: space.m,
    marginLeft: space.xs,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '700',
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
})
