import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Dialog} from '@/components/dialogs/Dialog'
import {space} from '@/components/look'
import {SectionTitle} from '@/components/page/SectionTitle'
import {type TextKey, useT} from '@/i18n'
import {ASK_EVERY_TIME, DASHBOARD_STYLES, type DashboardStyle, isStyleUsable} from '../styles'
import {ChoiceRow} from './ChoiceRow'
import {StylePreview} from './StylePreview'

type Props = {
  visible: boolean
  /** The id of a style, or `ASK_EVERY_TIME`. */
  selectedId: string
  /** May be empty. */
  vehicleName: string
  /** No car is linked: what needs one can be looked at, but not chosen. */
  gpsOnly?: boolean
  onSelect(id: string): void
  onClose(): void
}

const offered = DASHBOARD_STYLES.filter(isStyleUsable)
const GROUPS: {titleKey: TextKey; styles: DashboardStyle[]}[] = [
  {
    titleKey: 'obd.gauge_theme_group_no_obd2',
    styles: offered.filter(({requiresObd2}) => !requiresObd2),
  },
  {
    titleKey: 'obd.gauge_theme_group_needs_obd2',
    styles: offered.filter(({requiresObd2}) => requiresObd2),
  },
]

/** How one vehicle's cockpit looks. Each look is shown at work before it is chosen. */
export function DashboardStylePicker({visible, ...props}: Props) {
  // Each opening starts with the list.
  return visible && <Choice {...props} />
}

function Choice({selectedId, vehicleName, gpsOnly, onSelect, onClose}: Omit<Props, 'visible'>) {
  const t = useT()
  const [previewed, preview] = useState<DashboardStyle | null>(null)

  function choose(id: string): void {
    onSelect(id)
    onClose()
  }

  if (previewed) {
    return (
      <StylePreview
        style={previewed}
        locked={!!gpsOnly && !!previewed.requiresObd2}
        onApply={() => choose(previewed.id)}
        onBack={() => preview(null)}
      />
    )
  }
  return (
    <Dialog
      title={t('obd.gauge_theme_picker_title')}
      subtitle={vehicleName && t('obd.gauge_theme_picker_subtitle', {vehicle: vehicleName})}
      onClose={onClose}
    >
      {GROUPS.map(({titleKey, styles: group}) => (
        <View key={titleKey} style={styles.group}>
          <SectionTitle>{t(titleKey)}</SectionTitle>
          {group.map(style => {
            const isLocked = !!gpsOnly && !!style.requiresObd2
            const isSelected = style.id === selectedId
            return (
              <ChoiceRow
                key={style.id}
                icon={style.icon}
                color={style.previewColor}
                title={t(style.nameKey)}
                subtitle={isLocked ? t('obd.gauge_theme_needs_obd2_badge') : undefined}
                look={isSelected ? 'selected' : 'plain'}
                dimmed={isLocked}
                mark={isLocked ? 'plug' : isSelected ? 'check-circle' : 'chevron-right'}
                onPress={() => preview(style)}
              />
            )
          })}
        </View>
      ))}
      {selectedId !== ASK_EVERY_TIME && (
        <ChoiceRow
          icon="undo"
          title={t('obd.dashboard_style_ask_name')}
          subtitle={t('obd.dashboard_style_ask_desc')}
          look="dashed"
          onPress={() => choose(ASK_EVERY_TIME)}
        />
      )}
      <LinkButton label={t('common.close')} onPress={onClose} />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  group: {gap: space.s},
})
