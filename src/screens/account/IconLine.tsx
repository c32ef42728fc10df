import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import type {IconName} from '@/components/icons/Icon'
import {IconBadge, SMALL_BADGE} from '@/components/icons/IconBadge'
import {space, type} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  text: string
  /** Stands at the end of the line. */
  children?: ReactNode
}

/** A text that may wrap, beside its icon. */
export function IconLine({icon, text, children}: Props) {
  const firstLine = type.body.lineHeight * useLetterSize() + 2 * ABOVE
  return (
    <View style={styles.line}>
      <View style={{height: firstLine, justifyContent: 'center'}}>
        <IconBadge small icon={icon} />
      </View>
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  )
}

export function Divider() {
  const {border} = useColors()
  return <View style={[styles.divider, {backgroundColor: border}]} />
}

/** Moves a single line down to the middle of the badge. */
const ABOVE = 5

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: space.m, paddingVertical: space.s},
  text: {flex: 1, paddingVertical: ABOVE},
  divider: {height: StyleSheet.hairlineWidth, marginLeft: SMALL_BADGE + space.m},
})
