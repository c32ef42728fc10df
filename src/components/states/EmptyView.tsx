import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from '../icons/Icon'
import {space} from '../look'
import {EmptyGround} from '../page/EmptyGround'
import {Text} from '../Text'

type Props = {
  icon: IconName
  title: string
  subtitle?: string
  /** What the user can do about it. */
  children?: ReactNode
}

/** Stands in a list that has nothing to show. */
export function EmptyView({icon, title, subtitle, children}: Props) {
  const {border} = useColors()
  return (
    <>
      <View style={styles.box}>
        <Icon name={icon} size={44} color={border} />
        <View style={styles.words}>
          <Text kind="strong" centred>
            {title}
          </Text>
          {!!subtitle && (
            <Text tone="quiet" centred>
              {subtitle}
            </Text>
          )}
        </View>
        {children}
      </View>
      <EmptyGround />
    </>
  )
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', gap: space.l, paddingVertical: 48, paddingHorizontal: space.xl},
  words: {maxWidth: 360, gap: space.xs},
})
