const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
}

/** A text as it stands in markup, also within an attribute. */
export const escapeXml = (text: string): string =>
  text.replace(/[&<>"']/g, sign => ENTITIES[sign] ?? sign)
