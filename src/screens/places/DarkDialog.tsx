import type {ComponentProps, ReactNode} from 'react'
import {Dialog} from '@/components/dialogs/Dialog'
import {darkColors, OwnColors} from '@/stores/theme'

export const AMBER = '#F59E0B'
export const RED = '#FF3B30'

type DarkProps = {
  /** The colour of what is chosen, and of the main button. */
  accent?: string
  children: ReactNode
}

/** What opens over the cockpit is dark in every theme, since that may be at night on the road. */
export const Dark = ({accent = AMBER, children}: DarkProps) => (
  <OwnColors
    value={{
      ...darkColors,
      primary: accent,
      primaryText: '#1C1917',
      surface: '#1C1C1E',
      card: '#2C2C2E',
      text: '#FFFFFF',
      textSecondary: '#A1A1AA',
      border: '#48484A',
    }}
  >
    {children}
  </OwnColors>
)

type Props = ComponentProps<typeof Dialog> & {visible: boolean; accent?: string}

export const DarkDialog = ({visible, accent, ...dialog}: Props) =>
  visible && (
    <Dark accent={accent}>
      <Dialog {...dialog} />
    </Dark>
  )
