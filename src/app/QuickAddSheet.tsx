import {useNavigation} from '@react-navigation/native'
import {Modal, Pressable, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Icon, type IconName} from '@/components/Icon'
import {CONTENT_WIDTH, radius, space, TOUCH, type} from '@/components/look'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'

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

export function QuickAddSheet({open, onClose}: {open: boolean; onClose(): void}) {
  const t = useT()
  const colors = useColors()
  const insets = useSafeAreaInsets()
  const navigation = useNavigation()

  return (
    <Modal
      visible={open}
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
    >
      <View style={styles.backdrop}>
        <Pressable style={styles.beside} onPress={onClose} tabIndex={-1} aria-hidden />
        <View
          style={[
            styles.sheet,
            {backgroundColor: colors.surface, paddingBottom: insets.bottom + space.l},
          ]}
        >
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
        </View>
      </View>
    </Modal>
  )
}

type MenuItemProps = {icon: IconName; label: string; onPress(): void; last?: boolean}

export function MenuItem({icon, label, onPress, last}: MenuItemProps) {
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
  backdrop: {flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.6)'},
  beside: {flex: 1},
  sheet: {
    width: '100%',
    maxWidth: CONTENT_WIDTH + 2 * space.xl,
    alignSelf: 'center',
    padding: space.l,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
  },
  item: {flexDirection: 'row', alignItems: 'center', padding: space.l, borderRadius: radius.m},
  spaced: {marginBottom: 10},
  pressed: {opacity: 0.7},
  itemIcon: {width: 32, alignItems: 'center', marginRight: space.m},
  itemLabel: {flex: 1, fontSize: 16, fontWeight: '600'},
  cancel: {minHeight: TOUCH, alignItems: 'center', justifyContent: 'center', marginTop: space.s},
})
