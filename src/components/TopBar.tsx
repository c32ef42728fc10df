import {NavigationContext} from '@react-navigation/native'
import {type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {IconButton} from './IconButton'
import {space, TOUCH} from './look'
import {Text} from './Text'

type Props = {
  title: string
  subtitle?: string
  /** Goes back one screen when absent. */
  onBack?(): void
  /** For what is opened, filled in and closed again: a cross in the place of the arrow. */
  closes?: boolean
  /** Buttons at the right end. */
  children?: ReactNode
}

/** The top of a screen that draws its own; it looks like the header that the others get. */
export function TopBar({title, subtitle, onBack, closes, children}: Props) {
  const t = useT()
  const {surface, text} = useColors()
  // None around what belongs to no screen.
  const navigation = useContext(NavigationContext)
  const {top, left, right} = useSafeAreaInsets()
  return (
    <View
      style={[
        styles.bar,
        {backgroundColor: surface, paddingTop: top, paddingLeft: left, paddingRight: right},
      ]}
    >
      <IconButton
        icon={closes ? 'times' : 'arrow-left'}
        label={t(closes ? 'common.close' : 'common.back')}
        color={text}
        onPress={() => (onBack ? onBack() : navigation?.goBack())}
      />
      <View style={styles.words}>
        <Text role="heading" kind="heading">
          {title}
        </Text>
        {!!subtitle && (
          <Text kind="small" tone="quiet">
            {subtitle}
          </Text>
        )}
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', gap: space.s, minHeight: TOUCH + space.m},
  words: {flex: 1, paddingVertical: space.s},
})
