import {NavigationContext} from '@react-navigation/native'
import {type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {type Palette, useColors} from '@/stores/theme'
import {IconButton} from '../buttons/IconButton'
import {Ground} from '../cards/Ground'
import {AROUND, space, TOUCH} from '../look'
import {Text} from '../Text'

export type BarColors = Pick<Palette, 'surface' | 'text'>

type Props = {
  title: string
  subtitle?: string
  /** Goes back one screen when absent. */
  onBack?(): void
  /** For what is opened, filled in and closed again: a cross in the place of the arrow. */
  closes?: boolean
  /** Nothing to go back to. */
  isFirst?: boolean
  /** Instead of the theme's colours. */
  colors?: BarColors
  /** Buttons at the right end. */
  children?: ReactNode
}

/** The top of a screen that draws its own; it looks like the header that the others get. */
export function TopBar({title, subtitle, onBack, closes, isFirst, colors, children}: Props) {
  const t = useT()
  const theme = useColors()
  const {surface, text} = colors ?? theme
  // Undefined in what belongs to no screen, such as the gallery.
  const navigation = useContext(NavigationContext)
  const {top, left, right} = useSafeAreaInsets()
  return (
    <Ground
      color={surface}
      style={[styles.bar, {paddingTop: top, paddingLeft: left, paddingRight: right}]}
    >
      {!isFirst && (
        <IconButton
          icon={closes ? 'times' : 'arrow-left'}
          label={closes ? `${t('common.close')}: ${title}` : t('common.back')}
          color={text}
          onPress={() => (onBack ? onBack() : navigation?.goBack())}
          style={styles.back}
        />
      )}
      <View style={[styles.words, isFirst && styles.first, !children && styles.last]}>
        <Text role="heading" kind="heading" color={text} {...LIMITS}>
          {title}
        </Text>
        {!!subtitle && (
          <Text kind="small" tone="quiet" {...LIMITS}>
            {subtitle}
          </Text>
        )}
      </View>
      {children}
    </Ground>
  )
}

/** A title may hold a long vehicle name, and the page below needs the room. */
const LIMITS = {numberOfLines: 2, maxFontSizeMultiplier: 1.5}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', gap: space.s, minHeight: TOUCH + space.m},
  // At the edge of the screen there is nothing to reach beyond it.
  back: {minWidth: TOUCH + AROUND},
  words: {flex: 1, paddingVertical: space.s},
  first: {paddingLeft: space.l},
  last: {paddingRight: space.l},
})
