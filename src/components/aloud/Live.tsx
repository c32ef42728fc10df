import {NavigationContext} from '@react-navigation/native'
import {
  createContext,
  isValidElement,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react'
import {View, type ViewProps} from 'react-native'
import {screenReader} from '@/platform/screenReader'
import {announce} from './announce'
import {whenStill} from './typing'

/** How a view says that its words are read out: as news when they appear, else only once they change. */
type Marks = Pick<ViewProps, 'role' | 'aria-live'>

/** As what each text inside a live view tells it of its words. */
export const Hearing = createContext<((id: string, words: string) => void) | undefined>(undefined)

const isNews = ({role, 'aria-live': live}: Marks): boolean =>
  live !== 'off' && (role === 'alert' || role === 'alertdialog' || role === 'status')
const isLive = (marks: Marks): boolean => isNews(marks) || marks['aria-live'] === 'polite'

/** On the phone the role of an alert would only be one more word to hear. */
export const shownRole = (marks: Marks): Marks['role'] =>
  screenReader.knowsRoles || !isNews(marks) ? marks.role : undefined

/** A view that may have the role of an alert or a status, or `aria-live`, on any phone. */
export const Live = (props: ViewProps) =>
  screenReader.knowsRoles || !isLive(props) ? <View {...props} /> : <HeardView {...props} />

function HeardView(props: ViewProps) {
  const [texts, setTexts] = useState<Readonly<Record<string, string>>>({})
  const hear = useCallback(
    (id: string, words: string) => setTexts(before => ({...before, [id]: words})),
    [],
  )
  useAnnounced(Object.values(texts).filter(Boolean).join('. '), props)
  return (
    <Hearing value={hear}>
      <View {...props} aria-live="off" role={shownRole(props)} />
    </Hearing>
  )
}

/** Whether a text needs `Heard` beside it. */
export function useIsHeard(marks: Marks): boolean {
  const hear = useContext(Hearing)
  return !screenReader.knowsRoles && (!!hear || isLive(marks))
}

/** Has the words of a text read out, as its own marks say or those of the view around it. */
export function Heard({children, ...marks}: Marks & {children?: ReactNode}) {
  const hear = useContext(Hearing)
  const id = useId()
  const words = wordsOf(children)
  const isMarked = isLive(marks)
  useAnnounced(isMarked ? words : '', marks)
  useEffect(() => {
    if (isMarked || !hear) return
    hear(id, words)
    return () => hear(id, '')
  }, [hear, id, words, isMarked])
  return null
}

function wordsOf(node: ReactNode): string {
  if (typeof node === 'string' || typeof node === 'number') return String(node)
  if (Array.isArray(node)) return node.map(wordsOf).join('')
  return isValidElement<{children?: ReactNode}>(node) ? wordsOf(node.props.children) : ''
}

/** Until a dialog that opens at the same time is there, which may say the same. */
const DRAWN_MS = 100
/** A text that changes each second is said once, and again when it has come to rest. */
const REST_MS = 1200

/** Words that have changed, or a screen that was left, are no news any more. */
function useAnnounced(words: string, marks: Marks): void {
  const {role} = marks
  const screen = useContext(NavigationContext)
  const last = useRef(isNews(marks) ? '' : undefined)
  useEffect(() => {
    const before = last.current
    if (before === undefined || !words) {
      // Without any words until now, the first ones still are no change.
      last.current = words || (before && '')
      return
    }
    if (words === before) return
    let takeBack = () => {}
    const callOff = whenStill(before ? REST_MS : DRAWN_MS, () => {
      last.current = words
      if (screen?.isFocused() === false) return
      takeBack = announce(words, role?.startsWith('alert') ? 'assertive' : 'polite')
    })
    const offBlur = screen?.addListener('blur', () => takeBack())
    return () => {
      callOff()
      takeBack()
      offBlur?.()
    }
  }, [words, role, screen])
}
