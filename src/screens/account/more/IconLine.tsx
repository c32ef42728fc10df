import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, tint, type} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  text: string
  /** Stands at the end of the line. */
  children?: ReactNode
}

/** A text that may wrap, beside its icon in a round well. */
export function IconLine({icon, text, children}: Props) {
  const {primary} = useColors()
  const firstLine = type.body.lineHeight * useLetterSize() + 2 * ABOVE
  return (
    <View style={styles.line}>
      <View style={{height: firstLine, justifyContent: 'center'}}>
        <View style={[styles.well, {backgroundColor: tint(primary, 0.14)}]}>
          <Icon name={icon} size={14} color={primary} />
        </View>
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

const WELL = 32
/** A single line stands in the middle of the well. */
const ABOVE = 5

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: space.m, paddingVertical: space.s},
  well: {
    width: WELL,
    height: WELL,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  text: {flex: 1, paddingVertical: ABOVE},
  divider: {height: StyleSheet.hairlineWidth, marginLeft: WELL + space.m},
})
