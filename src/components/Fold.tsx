import {type ReactNode, useState} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon} from './Icon'
import {space, TOUCH} from './look'

type Props = {
  /** Always shown; a tap on it opens and closes the rest. */
  head: ReactNode
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

/** Keeps its content folded away until somebody wants it. */
export function Fold({head, children, style}: Props) {
  const {textSecondary} = useColors()
  const [open, setOpen] = useState(false)
  return (
    <View style={style}>
      <Pressable
        role="button"
        aria-expanded={open}
        onPress={() => setOpen(!open)}
        style={({pressed}) => [styles.head, pressed && styles.pressed]}
      >
        <View style={styles.words}>{head}</View>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={11} color={textSecondary} />
      </Pressable>
      {open && children}
    </View>
  )
}

const styles = StyleSheet.create({
  head: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
  },
  pressed: {opacity: 0.6},
  words: {flex: 1},
})
