import {type ReactNode, useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Chevron} from '../icons/Chevron'
import {ROW, space} from '../look'
import {Touch} from '../Touch'

type Props = {
  /** Always shown; a tap on it opens and closes the rest. */
  head: ReactNode
  children: ReactNode
  /** For what somebody should see without asking for it. */
  startsOpen?: boolean
  onToggle?(isOpen: boolean): void
  style?: StyleProp<ViewStyle>
}

/** Keeps its content folded away until somebody wants it. */
export function Fold({head, children, startsOpen = false, onToggle, style}: Props) {
  const [open, setOpen] = useState(startsOpen)
  function toggle() {
    setOpen(!open)
    onToggle?.(!open)
  }
  return (
    <View style={style}>
      <Touch aria-expanded={open} onPress={toggle} style={styles.head}>
        <View style={styles.words}>{head}</View>
        <Chevron expanded={open} />
      </Touch>
      {open && children}
    </View>
  )
}

const styles = StyleSheet.create({
  head: {
    minHeight: ROW,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
  },
  words: {flex: 1},
})
