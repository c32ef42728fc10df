import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {Icon, type IconName} from '../icons/Icon'
import {useTone} from '../ink'
import {space} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props<Id> = {
  choices: readonly {id: Id; icon: IconName; label: string}[]
  selectedId: Id
  onSelect(id: Id): void
  /** Beside the tabs. */
  children?: ReactNode
}

/** The top of a screen that holds several others, as tabs. */
export function TopTabs<Id extends string | number>({
  choices,
  selectedId,
  onSelect,
  children,
}: Props<Id>) {
  const {surface, border} = useColors()
  const {top, left, right} = useSafeAreaInsets()
  return (
    <Ground
      color={surface}
      style={[
        styles.bar,
        {borderBottomColor: border, paddingTop: top, paddingLeft: left, paddingRight: right},
      ]}
    >
      <View role="tablist" style={styles.tabs}>
        {choices.map(({id, ...look}) => (
          <TopTab key={id} {...look} isShown={id === selectedId} onPress={() => onSelect(id)} />
        ))}
      </View>
      {children}
    </Ground>
  )
}

type TabProps = {
  icon: IconName
  label: string
  /** Absent for a link to another screen. */
  isShown?: boolean
  onPress(): void
}

export function TopTab({icon, label, isShown, onPress}: TabProps) {
  const {primary} = useColors()
  const tone = isShown ? 'primary' : 'quiet'
  const color = useTone(tone)
  const leadsAway = isShown === undefined
  const {width, height} = useWindowDimensions()
  return (
    <Touch
      role={leadsAway ? 'link' : 'tab'}
      aria-selected={isShown}
      onPress={onPress}
      style={[styles.entry, width > height && styles.low, isShown && {borderBottomColor: primary}]}
    >
      <View style={styles.icons}>
        <Icon name={icon} size={16} color={color} />
        {leadsAway && <Icon name="external-link-alt" size={9} color={color} />}
      </View>
      <Text
        bold
        kind="small"
        tone={tone}
        // The longest name still has to fit beside the others.
        maxFontSizeMultiplier={1.4}
        centred
      >
        {label}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', borderBottomWidth: 1},
  tabs: {flexDirection: 'row', flex: 2},
  entry: {
    flex: 1,
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: space.xs,
    paddingVertical: space.s,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  // A phone on its side has no height to give away.
  low: {flexDirection: 'row', gap: space.s},
  icons: {flexDirection: 'row', gap: space.xs},
})
