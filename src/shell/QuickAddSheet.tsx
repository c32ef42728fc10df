import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {Pressable, ScrollView, StyleSheet, Text, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {radius, space, TOUCH, type} from '@/components/look'
import {BottomOverlay} from '@/components/Overlay'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {loadScreen} from './builtScreens'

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
  const colors = useColors()
  const navigation = useNavigation()
  useEffect(() => {
    if (visible) for (const {route} of QUICK_ADDS) loadScreen(route).catch(() => {})
  }, [visible])

  // Fading out, the sheet would still hold the focus that the opened form needs.
  if (!visible) return null
  return (
    <BottomOverlay visible onClose={onClose} onTapBeside={onClose}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.sheet}>
        {QUICK_ADDS.map(({icon, labelKey, route}, place) => (
          <MenuItem
            key={route}
            icon={icon}
            label={t(labelKey)}
            last={place === QUICK_ADDS.length - 1}
            onPress={() => {
              onClose()
              navigation.navigate(route)
            }}
          />
        ))}
        <Pressable role="button" style={styles.cancel} onPress={onClose}>
          <Text style={[type.body, {color: colors.textSecondary}]}>{t('common.cancel')}</Text>
        </Pressable>
      </ScrollView>
    </BottomOverlay>
  )
}

type MenuItemProps = {icon: IconName; label: string; onPress(): void; last?: boolean}

function MenuItem({icon, label, onPress, last}: MenuItemProps) {
  const colors = useColors()
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({pressed}) => [
        styles.item,
        {backgroundColor: colors.card},
        !last && styles.spaced,
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.itemIcon}>
        <Icon name={icon} size={20} color={colors.primary} />
      </View>
      <Text style={[styles.itemLabel, {color: colors.text}]}>{label}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  scroll: {flexGrow: 0},
  sheet: {paddingTop: space.l, paddingHorizontal: space.l},
  item: {flexDirection: 'row', alignItems: 'center', padding: space.l, borderRadius: radius.m},
  spaced: {marginBottom: 10},
  pressed: {opacity: 0.7},
  itemIcon: {width: 32, alignItems: 'center', marginRight: space.m},
  itemLabel: {flex: 1, fontSize: 16, fontWeight: '600'},
  cancel: {minHeight: TOUCH, alignItems: 'center', justifyContent: 'center', marginTop: space.s},
})
