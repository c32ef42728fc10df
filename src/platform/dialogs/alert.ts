import {create} from 'zustand'
import type {DialogButton} from '.'

export type AppAlertButton = DialogButton

type AppAlert = {
  /** Without a title nothing shows. */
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

/** Shows a notice in place of the one on screen. Questions queue instead. */
export function showAppAlert(
  title: string,
  message?: string,
  buttons: AppAlertButton[] = [{text: 'OK'}],
): void {
  useAppAlertStore.setState({title, message, buttons})
}
