import {create} from 'zustand'
import type {DialogButton} from '.'

export type AppAlertButton = DialogButton

type AppAlert = {
  /** Null or empty shows nothing. */
  title: string | null
  message?: string
  buttons: AppAlertButton[]
  hide(): void
}

const nothing = {title: null, message: undefined, buttons: []}

export const useAppAlertStore = create<AppAlert>(set => ({
  ...nothing,
  hide: () => set(nothing),
}))

/** Unlike a question, the newest notice replaces the one on screen. */
export function showAppAlert(
  title: string,
  message?: string,
  buttons: AppAlertButton[] = [{text: 'OK'}],
): void {
  useAppAlertStore.setState({title, message, buttons})
}
