/** The name of a fuel with hyphens that keep its "95-III" on one line. */
export const unbroken = (name: string): string => name.replaceAll('-', '\u2011')
