import type {Translate} from '@/i18n'
import type {KivoMood} from '@/kivo/mood'

/** What the colour of Kivo's dot says: "Your vehicle is doing well." */
export const moodText = (mood: KivoMood, t: Translate): string =>
  t('kivo.local.mood.summary', {mood: t(`kivo.local.mood.${mood}`)})
