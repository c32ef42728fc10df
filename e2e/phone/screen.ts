/** A view as React Native hands it to the phone. */
export type Node = {
  tag: number
  name: string
  props: Record<string, unknown>
  children: Node[]
  /** React's own object for the view, which a touch event names. */
  handle: unknown
}

type Handler = (handle: unknown, type: string, event: object) => void

const WINDOW = {x: 0, y: 0, width: 390, height: 844}
const INSETS = {top: 24, right: 0, bottom: 24, left: 0}

/** The phone's screen: it keeps the tree of views, gives each the same size, and can be tapped. */
export class Screen {
  private roots: Node[] = []
  private handler: Handler = () => {}
  private readonly measured = new Set<number>()
  /** Texts of live regions, by their views, as they stood before the last drawing. */
  private live = new Map<number, string>()
  /** The view that the app last gave the focus. */
  private focused?: number
  /** All that a screen reader has read out by itself. */
  readonly heard: string[] = []

  constructor(
    private readonly hasView: (name: string) => boolean,
    private readonly run: (work: () => void) => void,
  ) {}

  /** The native functions that React Native's renderer calls to draw. */
  readonly renderer = {
    unstable_DefaultEventPriority: 16,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 1 << 28,
    unstable_getCurrentEventPriority: () => 16,
    createNode: (tag: number, name: string, _root: number, props: object, handle: unknown) => {
      this.run(() => {
        if (!this.hasView(name)) throw new Error(`The phone has no view "${name}"`)
      })
      return {tag, name, props: {...props}, children: [], handle}
    },
    cloneNode: (node: Node) => ({...node}),
    cloneNodeWithNewChildren: (node: Node, children: Node[] = []) => ({...node, children}),
    cloneNodeWithNewProps: (node: Node, props: object) => changed(node, props, node.children),
    cloneNodeWithNewChildrenAndProps: (node: Node, ...given: [Node[], object] | [object]) =>
      given.length === 2 ? changed(node, given[1], given[0]) : changed(node, given[0], []),
    createChildSet: (): Node[] => [],
    appendChild: (parent: Node, child: Node) => void parent.children.push(child),
    appendChildToSet: (set: Node[], child: Node) => void set.push(child),
    completeRoot: (_root: number, set: Node[]) => {
      this.roots = set
      for (const node of this.all()) this.tellSize(node)
      this.readOut()
    },
    registerEventHandler: (handler: Handler) => {
      this.handler = handler
    },
    measure: (_node: Node, tell: (...box: number[]) => void) =>
      tell(0, 0, WINDOW.width, WINDOW.height, 0, 0),
    dispatchCommand: (node: Node, command: string) => {
      if (command === 'focus') this.focused = node.tag
    },
    setNativeProps() {},
    setIsJSResponder() {},
    sendAccessibilityEvent: (node: Node, event: string) => {
      if (event === 'focus') this.focused = node.tag
    },
  }

  texts(): string[] {
    return this.all().flatMap(({props: {text}}) => (typeof text === 'string' ? [text] : []))
  }

  tap(text: string): void {
    const node = this.all().findLast(
      ({props, children}) =>
        props.accessibilityLabel === text || children.some(child => child.props.text === text),
    )
    if (!node) throw new Error(`"${text}" isn't among: ${this.texts().join(' | ')}`)
    this.press(node)
  }

  /** The views of the topmost window: a dialog has one of its own, and a screen reader knows no other. */
  inFront(): Node[] {
    const dialog = this.all().findLast(({name}) => name === 'RCTModalHostView')
    return shown(dialog?.children ?? this.roots)
  }

  /** As a screen reader presses: without a finger at any place. */
  click(node: Node): void {
    this.send(node, 'topClick', {target: node.tag})
  }

  hasFocus = (node: Node): boolean => node.tag === this.focused

  /** What a live region says now. */
  isSpeaking(): boolean {
    return [...this.live.values()].some(text => text !== '')
  }

  type(field: Node, text: string): void {
    this.send(field, 'topFocus', {target: field.tag})
    this.send(field, 'topChange', {target: field.tag, text, eventCount: 1})
  }

  press(node: Node): void {
    const touch = {identifier: 0, pageX: 9, pageY: 9, target: node.tag, timestamp: Date.now()}
    const event = {...touch, changedTouches: [touch]}
    this.send(node, 'topTouchStart', {...event, touches: [touch]})
    this.send(node, 'topTouchEnd', {...event, touches: []})
  }

  /** Android reads out a live region only when its text changes, and not when it appears. */
  private readOut(): void {
    const regions = this.inFront().filter(
      ({props}) => (props.accessibilityLiveRegion ?? 'none') !== 'none',
    )
    const before = this.live
    this.live = new Map(regions.map(node => [node.tag, textIn(node)]))
    for (const [tag, text] of this.live)
      if (text && before.has(tag) && before.get(tag) !== text) this.heard.push(text)
  }

  private send(node: Node, type: string, event: object): void {
    setTimeout(() => this.run(() => this.handler(node.handle, type, event)))
  }

  private tellSize(node: Node): void {
    const isFrame = node.name === 'RNCSafeAreaProvider'
    if (this.measured.has(node.tag) || !(isFrame || node.props.onLayout)) return
    this.measured.add(node.tag)
    if (isFrame) this.send(node, 'topInsetsChange', {insets: INSETS, frame: WINDOW})
    else this.send(node, 'topLayout', {layout: WINDOW})
  }

  private all(nodes = this.roots): Node[] {
    return nodes.flatMap(node => [node, ...this.all(node.children)])
  }
}

const changed = (node: Node, props: object, children: Node[]): Node => ({
  ...node,
  props: {...node.props, ...props},
  children,
})

/** Without the screens below the one that is open, and without what is hidden from a screen reader. */
const shown = (nodes: readonly Node[]): Node[] =>
  nodes
    .filter(
      ({props}) =>
        props.activityState !== 0 && props.importantForAccessibility !== 'no-hide-descendants',
    )
    .flatMap(node => [
      node,
      ...shown(node.name === 'RNSScreenStack' ? node.children.slice(-1) : node.children),
    ])

export const textIn = ({props, children}: Node): string =>
  String(props.text ?? children.map(textIn).join(''))
