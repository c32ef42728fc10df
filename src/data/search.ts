const VOWELS = {
  a: 'àáảãạăằắẳẵặâầấẩẫậ',
  e: 'èéẻẽẹêềếểễệ',
  i: 'ìíỉĩị',
  o: 'òóỏõọôồốổỗộơờớởỡợ',
  u: 'ùúủũụưừứửữự',
  y: 'ỳýỷỹỵ',
  d: 'đ',
}

const plainLetters = new Map(
  Object.entries(VOWELS).flatMap(([plain, marked]) =>
    [...marked].map(letter => [letter, plain] as const),
  ),
)
const markedLetter = new RegExp(`[${Object.values(VOWELS).join('')}]`, 'g')

/** Vietnamese lower-case letters without their marks. Every character stays in its place. */
export const stripDiacritics = (text: string): string =>
  text.replace(markedLetter, letter => plainLetters.get(letter) ?? letter)

/** Both sides of a search go through this, so that "thay nhot" finds "Thay nhớt". */
export const normalizeSearch = (text: string | null | undefined): string =>
  stripDiacritics((text ?? '').toLowerCase()).trim()

/** Without accents, case and spare blanks, so that what people type finds what we know. */
export const folded = (text: string | null | undefined): string =>
  (text ?? '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/đ/gi, 'd')
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .trim()
