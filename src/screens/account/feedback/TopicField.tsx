import {StyleSheet, View} from 'react-native'
import type {Feedback} from '@/api/feedback'
import {Labelled} from '@/components/form/Labelled'
import {Icon, type IconName} from '@/components/icons/Icon'
import {GroundColor, useTone} from '@/components/ink'
import {radius, space, tintOn} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

type Topic = Feedback['loai']

const TOPICS = {
  loi: {icon: 'bug', label: 'feedback.type_bug'},
  y_tuong: {icon: 'lightbulb', label: 'feedback.type_idea'},
  khac: {icon: 'comment-alt', label: 'feedback.type_other'},
} as const satisfies Record<Topic, {icon: IconName; label: TextKey}>

export const isTopic = (name: string | undefined): name is Topic =>
  !!name && Object.hasOwn(TOPICS, name)

type Props = {value: Topic; onChange(topic: Topic): void}

export function TopicField({value, onChange}: Props) {
  const t = useT()
  // Beside each other, large words would break in the middle.
  const isStacked = useLetterSize() > 1.2
  return (
    <Labelled label={t('feedback.type_label')}>
      <View
        role="radiogroup"
        aria-label={t('feedback.type_label')}
        style={[styles.tiles, isStacked && styles.stacked]}
      >
        {(Object.keys(TOPICS) as Topic[]).map(topic => (
          <Tile
            key={topic}
            topic={topic}
            isChosen={topic === value}
            isRow={isStacked}
            onPress={() => onChange(topic)}
          />
        ))}
      </View>
    </Labelled>
  )
}

type TileProps = {topic: Topic; isChosen: boolean; isRow: boolean; onPress(): void}

function Tile({topic, isChosen, isRow, onPress}: TileProps) {
  const t = useT()
  const {surface, border, primary} = useColors()
  const ground = isChosen ? tintOn(surface, primary, 0.14) : surface
  const tone = isChosen ? 'primary' : 'quiet'
  const {icon, label} = TOPICS[topic]
  return (
    <Touch
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[
        styles.tile,
        isRow ? styles.row : styles.column,
        {backgroundColor: ground, borderColor: isChosen ? primary : border},
      ]}
    >
      <GroundColor value={ground}>
        <Icon name={icon} size={20} color={useTone(tone)} />
        <Text kind="small" bold={isChosen} tone={isChosen ? 'primary' : 'plain'} centred={!isRow}>
          {t(label)}
        </Text>
      </GroundColor>
    </Touch>
  )
}

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', gap: space.s},
  stacked: {flexDirection: 'column'},
  tile: {gap: space.s, padding: space.m, borderWidth: 1, borderRadius: radius.control},
  column: {flex: 1, alignItems: 'center', justifyContent: 'flex-start'},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start'},
})
