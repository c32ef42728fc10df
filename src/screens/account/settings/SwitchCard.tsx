import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {Knob} from '@/components/form/SwitchRow'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useLetterSize} from '@/platform/letters'

type Props = {
  icon: IconName
  label: string
  meaning: string
  value: boolean
  onChange(value: boolean): void
  /** What else can be chosen while it is on. */
  children?: ReactNode
}

/** A switch with room for a few sentences on what it does. */
export function SwitchCard({icon, label, meaning, value, onChange, children}: Props) {
  const color = useTone('quiet')
  const letterSize = useLetterSize()
  return (
    <Card style={styles.card}>
      <Touch
        role="switch"
        aria-checked={value}
        label={`${label}, ${meaning}`}
        onPress={() => onChange(!value)}
        style={styles.words}
      >
        <View style={styles.head}>
          <View style={{width: ICON_WIDTH * letterSize}}>
            <LineIcon name={icon} kind="strong" size={16} color={color} />
          </View>
          <Text kind="strong" style={styles.label}>
            {label}
          </Text>
          <Knob on={value} />
        </View>
        <Text kind="small" tone="quiet">
          {meaning}
        </Text>
      </Touch>
      {value && children}
    </Card>
  )
}

/** The widest icon's width, so that the labels align. */
const ICON_WIDTH = 18

const styles = StyleSheet.create({
  card: {gap: space.m},
  words: {gap: space.xs},
  head: {flexDirection: 'row', gap: space.s},
  label: {flex: 1},
})
