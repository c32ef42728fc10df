export type TextParams = Record<string, string | number | boolean | null | undefined>

/** Puts the values literally in the place of "{{name}}"; one without a value stays. */
export function fillIn(text: string, params: TextParams = {}): string {
  let filled = text
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined) filled = filled.replaceAll(`{{${name}}}`, () => String(value))
  }
  return filled
}
