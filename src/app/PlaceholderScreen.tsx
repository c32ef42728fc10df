import {useRoute} from '@react-navigation/native'
import {StyleSheet, Text, View} from 'react-native'
import {Icon} from '@/components/Icon'
import {space, type} from '@/components/look'
import {useColors} from '@/stores/theme'

/** Stands in for every screen that isn't built yet. */
export function PlaceholderScreen() {
  const colors = useColors()
  const {name} = useRoute()
  return (
    <View style={[styles.fill, {backgroundColor: colors.background}]}>
      <Icon name="tools" size={32} color={colors.textSecondary} />
      <Text style={[type.body, {color: colors.textSecondary}]}>{name}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.m},
})
