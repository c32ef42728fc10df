import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from './Icon'
import {useInk} from './ink'
import {space, type} from './look'

type Props = {
  icon: IconName
  title: string
  subtitle?: string
  /** What the user can do about it. */
  children?: ReactNode
}

/** Stands in a list that has nothing to show. */
export function EmptyView({icon, title, subtitle, children}: Props) {
  const colors = useColors()
  const {textSecondary} = useInk()
  return (
    <View style={styles.box}>
      <Icon name={icon} size={44} color={colors.border} />
      <View style={styles.words}>
        <Text style={[styles.title, {color: colors.text}]}>{title}</Text>
        {!!subtitle && <Text style={[styles.subtitle, {color: textSecondary}]}>{subtitle}</Text>}
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', gap: space.l, paddingVertical: 48, paddingHorizontal: space.xl},
  words: {maxWidth: 360, gap: space.xs},
  title: {...type.strong, textAlign: 'center'},
  subtitle: {...type.small, textAlign: 'center'},
})
