import {useNavigation, useRoute} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {Icon} from '@/components/Icon'
import {LinkButton} from '@/components/LinkButton'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {ROUTE_TITLES} from './routeTable'

/** Stands in for every screen that isn't built yet. */
export function PlaceholderScreen() {
  const t = useT()
  const colors = useColors()
  const navigation = useNavigation()
  const {name} = useRoute()
  const titles: Partial<Record<string, string | null>> = ROUTE_TITLES
  return (
    <View style={[styles.fill, {backgroundColor: colors.background}]}>
      <Icon name="tools" size={32} color={colors.textSecondary} />
      <Text tone="quiet">{name}</Text>
      {/* What draws its own top has no other way back in a browser. */}
      {titles[name] === null && <LinkButton label={t('common.back')} onPress={navigation.goBack} />}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.m},
})
