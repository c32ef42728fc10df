import {NavigationContext, NavigationRouteContext} from '@react-navigation/native'
import {useContext, useEffect, useId, useMemo} from 'react'
import {translate} from '@/i18n'
import {answer, ask, type Question} from '@/platform/dialogs'

/** The screens that hold what the user entered and nobody has saved yet, by their keys. */
const screens = new Set<string>()

/** The windows over a screen, such as dialogs, in which the user typed something. */
const windows = new Set<string>()

/**
 * The question that waits for its answer: there is one at most, for all that would be closed. What it is
 * about may be saved meanwhile.
 */
let asked: {question: Question; isNeeded(): boolean; goOn(): void} | undefined

/** What the user has agreed to is happening, whatever it closes. */
let isAgreed = false

let savesUnderWay = 0

/** Those of them whose save had no answer, so that nobody knows whether anything is left to save. */
const inDoubt = new Set<string>()

/**
 * What the form of the calling screen tells of itself. Without a screen, such as in the gallery, nothing
 * is kept.
 */
export function useUnsaved() {
  const key = useContext(NavigationRouteContext)?.key
  // What a window over the screen had in doubt goes with it.
  useEffect(() => () => void (key && inDoubt.delete(key)), [key])
  return useMemo(
    () => ({
      /** The user entered something. */
      keep: () => void (key && screens.add(key)),
      /** Nothing is left to save. */
      settle: () => void (key && settle(screens, key)),
      /** A save has had no answer. */
      doubt: () => void (key && inDoubt.add(key)),
      isInDoubt: () => !!key && inDoubt.has(key),
    }),
    [key],
  )
}

/**
 * Asks once before the calling screen closes with something unsaved, whoever closes it. `onDrop` runs once it may
 * close.
 */
export function useAskBeforeDropping(onDrop: (() => void) | undefined): void {
  const navigation = useContext(NavigationContext)
  const key = useContext(NavigationRouteContext)?.key
  useEffect(() => {
    if (!navigation || !key) return
    const off = navigation.addListener('beforeRemove', event => {
      if (isAgreed || !screens.has(key)) return onDrop?.()
      event.preventDefault()
      askToDrop(
        () => screens.has(key),
        () => {
          onDrop?.()
          navigation.dispatch(event.data.action)
        },
        inDoubt.has(key),
      )
    })
    return () => {
      off()
      screens.delete(key)
    }
  }, [navigation, key, onDrop])
}

/** For a window over a screen, which holds what is typed only while it is open. */
export function useUnsavedWindow(isOpen: boolean) {
  const id = useId()
  useEffect(() => (isOpen ? () => settle(windows, id) : undefined), [isOpen, id])
  return {
    keep: () => void windows.add(id),
    /** Asks first if something was typed. */
    drop(close: () => void) {
      const isTyped = () => windows.has(id)
      if (isTyped()) askToDrop(isTyped, () => isTyped() && close())
      else close()
    },
  }
}

/** For what opens another screen unasked: that closes every window, and what was typed in it goes. */
export function dropWindows(open: () => void): void {
  // Say one about "back", which would then close the new screen.
  withdraw()
  if (windows.size) askToDrop(() => windows.size > 0, open)
  else open()
}

/** A form that closes before the answer is there would be lost with a save that fails. */
export async function whileSaving<Result>(save: () => Promise<Result>): Promise<Result> {
  savesUnderWay++
  try {
    return await save()
  } catch (error) {
    withdraw()
    throw error
  } finally {
    savesUnderWay--
  }
}

const WORDS = {
  saving: ['common.drop_early_title', 'common.drop_early_message'],
  inDoubt: ['common.drop_early_title', 'common.no_answer'],
  unsaved: ['common.drop_title', 'common.drop_message'],
} as const

/** Takes the place of the question before, such as for a notice that is tapped after "back". */
function askToDrop(isNeeded: () => boolean, goOn: () => void, mayBeSaved = false): void {
  withdraw()
  const forget = () => {
    asked = undefined
  }
  const [title, message] = savesUnderWay ? WORDS.saving : mayBeSaved ? WORDS.inDoubt : WORDS.unsaved
  const question: Question = {
    title: translate(title),
    message: translate(message),
    buttons: [
      {text: translate('common.drop_not'), style: 'cancel', onPress: forget},
      {
        text: translate('common.close'),
        style: 'destructive',
        onPress() {
          forget()
          isAgreed = true
          try {
            goOn()
          } finally {
            isAgreed = false
          }
        },
      },
    ],
    cancelable: true,
    onDismiss: forget,
  }
  asked = {question, isNeeded, goOn}
  ask(question)
}

function withdraw(): void {
  if (asked) answer(asked.question)
}

/** What the user was asked about goes on by itself once nothing would be lost any more. */
function settle(holders: Set<string>, id: string): void {
  if (!holders.delete(id) || !asked || asked.isNeeded()) return
  const {goOn} = asked
  withdraw()
  goOn()
}
