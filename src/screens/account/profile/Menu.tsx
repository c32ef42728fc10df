import {Children, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Card} from '@/components/cards/Card'
import {Knob} from '@/components/form/SwitchRow'
import {Chevron} from '@/components/icons/Chevron'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

/** Rows that belong together; a missing one leaves no gap. */
export function MenuGroup({caption, children}: {caption?: string; children: ReactNode}) {
  const {border} = useColors()
  return (
    <View>
      {!!caption && <SectionTitle style={styles.caption}>{caption}</SectionTitle>}
      <Card style={styles.group}>
        {Children.toArray(children).map((row, index) => (
          <View key={index} style={index > 0 && [styles.divided, {borderTopColor: border}]}>
            {row}
          </View>
        ))}
      </Card>
    </View>
  )
}

type Props = {
  icon: IconName
  iconColor?: string
  label: string
  /** A second, quieter line. */
  detail?: string | null
  onPress(): void
  danger?: boolean
  /** For a row that switches something. */
  isOn?: boolean
  /** For a row that opens and closes what stands under it. */
  expanded?: boolean
  /** Beside the arrow. */
  right?: ReactNode
}

export function MenuItem(props: Props) {
  const {icon, iconColor, label, detail, onPress, danger, isOn, expanded, right} = props
  const quiet = useTone('quiet')
  const error = useTone('error')
  const room = {flexBasis: NARROWEST * useLetterSize()}
  return (
    <Touch
      role={isOn === undefined ? 'button' : 'switch'}
      aria-checked={isOn}
      aria-expanded={expanded}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.icon}>
        <Icon name={icon} size={17} color={danger ? error : (iconColor ?? quiet)} />
      </View>
      <View style={styles.middle}>
        <View style={[styles.label, room]}>
          <Text tone={danger ? 'error' : 'plain'}>{label}</Text>
          {!!detail && (
            <Text kind="small" tone="quiet">
              {detail}
            </Text>
          )}
        </View>
        {right}
      </View>
      {isOn !== undefined && <Knob on={isOn} />}
      {isOn === undefined && !danger && <Chevron expanded={expanded} />}
    </Touch>
  )
}

/** With less room beside it, what stands at the right goes below. */
const NARROWEST = 80

const styles = StyleSheet.create({
  caption: {marginBottom: space.s},
  group: {padding: 0, overflow: 'hidden'},
  divided: {borderTopWidth: StyleSheet.hairlineWidth},
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
  },
  icon: {minWidth: 28, alignItems: 'center'},
  middle: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.m,
  },
  label: {flexGrow: 1, flexShrink: 1},
})
