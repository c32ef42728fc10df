import {NavigationContext, NavigationRouteContext} from '@react-navigation/native'
import {useContext, useEffect, useId, useMemo} from 'react'
import {translate} from '@/i18n'
import {answer, ask, type Question} from '@/platform/dialogs'

/** The screens that hold what the user entered and nobody has saved yet, by their keys. */
const unsaved = new Set<string>()

/**
 * What the form of the calling screen tells of itself: that the user entered something, and that it is on
 * its way to the server, or nothing is left to save. Without a screen, such as in the gallery, nothing is
 * kept.
 */
export function useUnsaved() {
  const key = useContext(NavigationRouteContext)?.key
  return useMemo(
    () => ({
      keep: () => void (key && unsaved.add(key)),
      /** Whether anything was unsaved. */
      settle: () => !!key && unsaved.delete(key),
    }),
    [key],
  )
}

/** Asks once before the calling screen closes with something unsaved, whoever closes it. */
export function useAskBeforeDropping(): void {
  const navigation = useContext(NavigationContext)
  const key = useContext(NavigationRouteContext)?.key
  useEffect(() => {
    if (!navigation || !key) return
    let question: Question | undefined
    const off = navigation.addListener('beforeRemove', event => {
      if (!unsaved.has(key)) return
      event.preventDefault()
      // Say a notice that was tapped while the question about "back" was open: it leads on from there.
      if (question) answer(question)
      question = askToDrop(() => {
        unsaved.delete(key)
        navigation.dispatch(event.data.action)
      })
    })
    return () => {
      off()
      unsaved.delete(key)
    }
  }, [navigation, key])
}

/** The windows over a screen, such as dialogs, in which the user typed something. */
const windows = new Set<string>()

/** For a window over a screen, which holds what is typed only while it is open. */
export function useUnsavedWindow(isOpen: boolean) {
  const id = useId()
  useEffect(() => (isOpen ? () => void windows.delete(id) : undefined), [isOpen, id])
  return {
    keep: () => void windows.add(id),
    /** Asks first if something was typed. */
    drop: (close: () => void) => (windows.has(id) ? void askToDrop(close) : close()),
  }
}

/** For what opens another screen unasked: that closes every window, and what was typed in it goes. */
export const dropWindows = (open: () => void): void =>
  windows.size ? void askToDrop(open) : open()

function askToDrop(onDrop: () => void): Question {
  const question: Question = {
    title: translate('common.drop_title'),
    message: translate('common.drop_message'),
    buttons: [
      {text: translate('common.drop_not'), style: 'cancel'},
      {text: translate('common.close'), style: 'destructive', onPress: onDrop},
    ],
    cancelable: true,
  }
  ask(question)
  return question
}
