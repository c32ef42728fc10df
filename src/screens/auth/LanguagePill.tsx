import {StyleSheet, View} from 'react-native'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {LANG_CODE, LANG_FLAG, LANG_SPOKEN, nextLang, useI18nStore} from '@/i18n'
import {C} from './palette'

/** Shows the language that a tap switches to. */
export function LanguagePill() {
  const lang = useI18nStore(state => state.lang)
  const setLang = useI18nStore(state => state.setLang)
  const next = nextLang(lang)
  return (
    <Touch label={LANG_SPOKEN[next]} onPress={() => setLang(next).catch(() => {})}>
      <View style={styles.pill}>
        <Text>{LANG_FLAG[next]}</Text>
        <Text bold kind="small" color={C.text}>
          {LANG_CODE[next]}
        </Text>
      </View>
    </Touch>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    borderWidth: 1,
    borderColor: C.inputBorder,
    borderRadius: radius.round,
    paddingVertical: 4,
    paddingHorizontal: space.m,
  },
})
