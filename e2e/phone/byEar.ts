import {eventually} from '../app'
import {type Node, type Screen, textIn} from './screen'

/** Android's own measure, in points. */
const TOUCH = 48

/** A phone used by ear: whatever is pressed is found by its name, as a screen reader says it. */
export const byEar = (screen: Screen) => {
  let pressedAt = 0
  const heard = () => screen.heard.slice(pressedAt)
  const controls = () => screen.inFront().filter(({props}) => props.accessible && props.onClick)
  const nameOf = ({props, children}: Node): string => {
    const labelled = screen
      .inFront()
      .find(node => node.props.nativeID === props.accessibilityLabelledBy)
    return String(
      props.accessibilityLabel ??
        wordsIn(labelled && props.accessibilityLabelledBy ? [labelled] : children),
    )
  }

  /** By the beginning of its name, or by a pattern. */
  const isNamed = (node: Node, name: string | RegExp): boolean =>
    typeof name === 'string' ? nameOf(node).startsWith(name) : name.test(nameOf(node))

  const find = (name: string | RegExp): Promise<Node> =>
    eventually(async () => controls().find(node => isNamed(node, name)) ?? false).catch(() => {
      throw new Error(`No "${name}" among: ${controls().map(nameOf).join(' | ')}`)
    })

  return {
    find,

    names: () => controls().map(nameOf),

    /** Presses what has that name, or begins with it, and is sure that a thumb could. */
    async press(name: string | RegExp): Promise<void> {
      // Whoever listens waits for the end.
      await eventually(async () => !screen.isSpeaking())
      const node = await find(name)
      const {role, accessibilityRole} = node.props
      expect({
        name,
        role: role ?? accessibilityRole,
        isLargeEnough: Math.min(...sizeOf(node)) >= TOUCH,
      }).toEqual({name, role: expect.any(String), isLargeEnough: true})
      pressedAt = screen.heard.length
      screen.click(node)
    },

    async type(name: string | RegExp, text: string): Promise<void> {
      screen.type(await find(name), text)
    },

    /** Waits until the app has led to that field. */
    isLedTo: (name: string) => eventually(async () => screen.hasFocus(await find(name))),

    /** Waits until these words were read out without being looked for, since the last press. */
    hears: (words: string) =>
      eventually(async () => heard().some(text => text.includes(words))).catch(() => {
        throw new Error(`"${words}" isn't among: ${heard().join(' | ')}`)
      }),
  }
}

/** The least width and height that its own style gives it, with the room around it that takes touches too. */
function sizeOf({props}: Node): number[] {
  const {hitSlop} = props
  const around = typeof hitSlop === 'number' ? 2 * hitSlop : 0
  return [props.width ?? props.minWidth, props.height ?? props.minHeight].map(
    side => Number(side ?? 0) + around,
  )
}

/**
 * What a button around them is called. Icons are letters of a font of their own, which aren't spoken, and what can be
 * reached by itself gives a button no name.
 */
const wordsIn = (nodes: readonly Node[]): string =>
  nodes
    .filter(({props}) => !props.accessible)
    .map(node => (node.name === 'RCTText' ? textIn(node) : wordsIn(node.children)))
    .filter(text => text && !/^[\ue000-\uf8ff]$/.test(text))
    .join(', ')
