import {StyleSheet, View} from 'react-native'
import {toggled} from '@/components/choices/Chip'
import {Sheet} from '@/components/dialogs/Sheet'
import {Glyph, type IconName} from '@/components/icons/Icon'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

export type Tool = {
  icon: IconName
  label: TextKey
  /** Read out in place of a label that is short. */
  spoken?: TextKey
  /** Left out for what isn't a switch. */
  isActive?: boolean
  onPress(): void
}

type Props = {tools: readonly Tool[]; onClose(): void}

const MOST_IN_A_ROW = 5

/** What can be changed about the cockpit. Each choice closes the sheet. */
export function ToolsSheet({tools, onClose}: Props) {
  const t = useT()
  const rows = Math.ceil(tools.length / Math.floor(MOST_IN_A_ROW / useLetterSize()))
  const perRow = Math.ceil(tools.length / rows)
  return (
    <Sheet visible title={t('obd.more_controls')} onClose={onClose}>
      <View style={styles.grid}>
        {tools.map(tool => (
          <View key={tool.label} style={{width: `${Math.floor(1000 / perRow) / 10}%`}}>
            <ToolTile
              {...tool}
              onPress={() => {
                onClose()
                tool.onPress()
              }}
            />
          </View>
        ))}
      </View>
    </Sheet>
  )
}

function ToolTile({icon, label, spoken = label, isActive, onPress}: Tool) {
  const t = useT()
  const {primary, border, textSecondary, surface} = useColors()
  return (
    <Touch label={t(spoken)} {...toggled(isActive)} onPress={onPress} style={styles.tile}>
      <View
        style={[
          styles.icon,
          {borderColor: isActive ? primary : border},
          isActive && {backgroundColor: tint(primary, 0.15)},
        ]}
      >
        <Glyph name={icon} size={18} color={isActive ? primary : textSecondary} />
        {isActive && (
          <View style={[styles.check, {backgroundColor: primary}]}>
            <Glyph name="check" size={8} color={surface} />
          </View>
        )}
      </View>
      <Text kind="caption" centred>
        {t(label)}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: space.m},
  tile: {alignItems: 'center', justifyContent: 'flex-start', gap: 6, paddingHorizontal: 2},
  icon: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.round,
  },
  check: {
    position: 'absolute',
    top: -3,
    right: -3,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
})
