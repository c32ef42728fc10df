import {StyleSheet, View} from 'react-native'
import {useColors} from '@/stores/theme'
import type {IconName} from '../icons/Icon'
import {LineIcon} from '../icons/LineIcon'
import {GroundColor} from '../ink'
import {CHOSEN, radius, tintOn} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

type Props<Id extends string> = {
  choices: readonly {id: Id; label: string; icon?: IconName}[]
  selectedId: Id
  /** Called only when the choice changes. */
  onSelect(id: Id): void
}

/** Switches between the few views that a screen has. */
export function Segments<Id extends string>({choices, selectedId, onSelect}: Props<Id>) {
  const {surface, border, primary, textSecondary} = useColors()
  const tinted = tintOn(surface, primary, CHOSEN)
  return (
    <View role="tablist" style={[styles.box, {backgroundColor: surface, borderColor: border}]}>
      {choices.map(({id, label, icon}) => {
        const isSelected = id === selectedId
        return (
          <Touch
            key={id}
            role="tab"
            aria-selected={isSelected}
            onPress={() => !isSelected && onSelect(id)}
            style={styles.target}
          >
            <View
              style={[
                styles.segment,
                isSelected && {backgroundColor: tinted, borderColor: primary},
              ]}
            >
              {icon && <LineIcon name={icon} kind="small" size={13} color={textSecondary} />}
              <GroundColor value={isSelected ? tinted : surface}>
                <Text
                  bold
                  kind="small"
                  tone={isSelected ? 'plain' : 'quiet'}
                  maxFontSizeMultiplier={LARGEST}
                  style={styles.label}
                >
                  {label}
                </Text>
              </GroundColor>
            </View>
          </Touch>
        )
      })}
    </View>
  )
}

/** In larger letters, a word would be wider than a third of a small phone. */
const LARGEST = 1.8

const styles = StyleSheet.create({
  box: {flexDirection: 'row', borderWidth: 1, borderRadius: radius.control},
  // A tap on the frame around a segment counts as well.
  target: {flex: 1, padding: 3},
  segment: {
    flexGrow: 1,
    flexDirection: 'row',
    // Beside large letters there is no room for a picture.
    flexWrap: 'wrap',
    columnGap: 6,
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    paddingVertical: 5,
    paddingHorizontal: 1,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.control - 3,
  },
  label: {flexShrink: 1, textAlign: 'center'},
})
