/** The sign-in screens are always dark, whatever the theme. */
export const C = {
  bg: '#0d1527',
  card: '#1a2744',
  inputBg: '#0d1527',
  inputBorder: '#2d3f63',
  text: '#e2e8f0',
  textMuted: '#cbd5e1',
  textSecondary: '#94a3b8',
  primary: '#f59e0b',
  divider: '#2d3f63',
  errorBg: '#7f1d1d55',
  errorBorder: '#b91c1c88',
  errorText: '#fca5a5',
  successBg: '#064e3b55',
  successBorder: '#059669aa',
  successText: '#6ee7b7',
} as const

/** Labels on amber and white buttons. */
export const NEAR_BLACK = '#1c1917'
