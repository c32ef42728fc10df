import {StyleSheet} from 'react-native'
import {announce} from '@/components/aloud/announce'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {LANG_CODE, LANG_FLAG, LANG_SPOKEN, useI18nStore, useLang} from '@/i18n'
import {switchLanguage} from './language'

/** The language on screen; a tap brings the next one. */
export function LanguageChip() {
  const lang = useLang()
  return (
    <Touch
      label={LANG_SPOKEN[lang]}
      shifts
      onPress={() =>
        switchLanguage().then(
          () => announce(LANG_SPOKEN[useI18nStore.getState().lang], 'assertive'),
          () => {},
        )
      }
      style={styles.chip}
    >
      <Text bold tone="primary" maxFontSizeMultiplier={1.5}>
        {LANG_FLAG[lang]} {LANG_CODE[lang]}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  chip: {alignItems: 'center', marginRight: 8, paddingHorizontal: 8},
})
