import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {LinkButton} from '@/components/buttons/LinkButton'
import {BottomOverlay} from '@/components/dialogs/Overlay'
import {Icon, type IconName} from '@/components/icons/Icon'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {loadScreen} from './screens'

type QuickAdd = {
  icon: IconName
  labelKey: TextKey
  route: 'AddRefuel' | 'AddOdometer' | 'AddService' | 'AddReminder'
}

export const QUICK_ADDS: readonly QuickAdd[] = [
  {icon: 'gas-pump', labelKey: 'tab_bar.add_refuel', route: 'AddRefuel'},
  {icon: 'road', labelKey: 'tab_bar.update_odo', route: 'AddOdometer'},
  {icon: 'wrench', labelKey: 'tab_bar.add_service', route: 'AddService'},
  {icon: 'bell', labelKey: 'tab_bar.add_reminder', route: 'AddReminder'},
]

export function QuickAddSheet({visible, onClose}: {visible: boolean; onClose(): void}) {
  const t = useT()
  const navigation = useNavigation()
  useEffect(() => {
    if (visible) for (const {route} of QUICK_ADDS) loadScreen(route).catch(() => {})
  }, [visible])

  // Fading out, the sheet would still hold the focus that the opened form needs.
  if (!visible) return null
  return (
    <BottomOverlay visible onClose={onClose} onTapBeside={onClose}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.sheet}>
        {QUICK_ADDS.map(({icon, labelKey, route}) => (
          <MenuItem
            key={route}
            icon={icon}
            label={t(labelKey)}
            onPress={() => {
              onClose()
              navigation.navigate(route)
            }}
          />
        ))}
        <LinkButton label={t('common.cancel')} onPress={onClose} />
      </ScrollView>
    </BottomOverlay>
  )
}

type MenuItemProps = {icon: IconName; label: string; onPress(): void}

function MenuItem({icon, label, onPress}: MenuItemProps) {
  const {card, primary} = useColors()
  return (
    <Touch onPress={onPress} style={[styles.item, {backgroundColor: card}]}>
      <View style={styles.itemIcon}>
        <Icon name={icon} size={20} color={primary} />
      </View>
      <Text kind="strong" style={styles.itemLabel}>
        {label}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  scroll: {flexGrow: 0},
  sheet: {paddingTop: space.l, paddingHorizontal: space.l, gap: 10},
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    padding: space.l,
    borderRadius: radius.m,
  },
  itemIcon: {width: 32, alignItems: 'center'},
  itemLabel: {flex: 1},
})
