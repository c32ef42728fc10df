import {Pressable, StyleSheet, Text} from 'react-native'
import {radius, space, type} from '@/components/look'
import {LANG_CODE, LANG_FLAG, nextLang, useI18nStore} from '@/i18n'
import {C} from './palette'

/** Shows the language that a tap switches to. */
export function LanguagePill() {
  const lang = useI18nStore(state => state.lang)
  const setLang = useI18nStore(state => state.setLang)
  const next = nextLang(lang)
  return (
    <Pressable
      role="button"
      accessibilityLabel={LANG_CODE[next]}
      hitSlop={12}
      style={styles.pill}
      onPress={() => setLang(next).catch(() => {})}
    >
      <Text style={styles.flag}>{LANG_FLAG[next]}</Text>
      <Text style={styles.code}>{LANG_CODE[next]}</Text>
    </Pressable>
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
    paddingVertical: 6,
    paddingHorizontal: space.m,
  },
  flag: {fontSize: 16},
  code: {...type.small, color: C.text, fontWeight: '700'},
})
