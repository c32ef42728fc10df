import {StyleSheet, Text, View} from 'react-native'
import {type} from '@/components/look'
import {useAuthStore} from '@/stores/auth'
import {useColors} from '@/stores/theme'

/** Stands in for every screen that isn't built yet. */
export function PlaceholderScreen() {
  const colors = useColors()
  const name = useAuthStore(({user}) => user?.name)
  return (
    <View style={[styles.fill, {backgroundColor: colors.background}]}>
      <Text style={[type.title, {color: colors.text}]}>{name}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  fill: {flex: 1, alignItems: 'center', justifyContent: 'center'},
})
