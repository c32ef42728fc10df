import {readdirSync, readFileSync} from 'node:fs'
import {join} from 'node:path'
import {createContext, runInContext} from 'node:vm'
import {version as nitroVersion} from 'react-native-nitro-modules/package.json'
import {fastStore, nativeModules} from './nativeModules'
import {nativeNames} from './nativeNames'
import {Screen} from './screen'

type Members = Record<string | symbol, unknown>
type Callable = Record<string, (...values: unknown[]) => void>
type Define = (factory: unknown, id: number, dependencies: unknown) => void

const native = nativeNames()

/**
 * Runs the production bundle for Android in Node, on stand-ins for the phone's native modules. A module or an
 * Expo function that no linked package has is missing here too, as it would be on a phone.
 */
export class Phone {
  /** Uncaught errors, and everything logged as an error. */
  readonly faults: string[] = []
  readonly screen: Screen
  /** The values in the secure store. */
  readonly secrets = new Map<string, string>()
  private readonly moduleIds: number[] = []
  private readonly callables = new Map<string, () => Callable>()
  private readonly context = createContext({})
  private readonly global = runInContext('globalThis', this.context)
  private stopped = false

  constructor(bundle: string, backendUrl: string) {
    this.screen = new Screen(name => this.hasView(name), this.run)
    Object.assign(this.global, this.runtime(), this.natives(backendUrl))
    this.noteModules()
    this.run(() => runInContext(codeIn(bundle), this.context))
  }

  /** Draws the app. Before that it runs as in a start without a screen. */
  open(): void {
    this.call('AppRegistry', 'runApplication', 'main', {rootTag: 1, fabric: true})
  }

  pressBack(): void {
    this.call('RCTDeviceEventEmitter', 'emit', 'hardwareBackPress')
  }

  receive(data: object): void {
    const {ExpoNotificationsEmitter} = this.global.expo.modules
    const notification = {request: {content: {data}}}
    this.run(() => ExpoNotificationsEmitter.emit('onDidReceiveNotification', notification))
  }

  /** Runs every module of the bundle, also those that load only with their screen. */
  loadEverything(): void {
    // Read first, since a package that replaces it later would else find its own replacement.
    this.run(() => this.global.structuredClone)
    for (const id of this.moduleIds) this.run(() => this.global.__r(id))
  }

  /** Nothing of the app runs from now on. */
  stop(): void {
    this.stopped = true
  }

  private call(module: string, name: string, ...values: unknown[]): void {
    const callable = this.callables.get(module)
    this.run(() => callable?.()[name]?.(...values))
  }

  private hasView(name: string): boolean {
    const isReactNatives = /^(RCT|Android)/.test(name)
    return isReactNatives || native.names.has(name)
  }

  private readonly run = (work: () => void): void => {
    if (this.stopped) return
    try {
      work()
    } catch (error) {
      this.report(error)
    }
  }

  private readonly report = (error: unknown): void => {
    this.faults.push(String((error as Error)?.stack ?? error))
  }

  /** The globals that the JavaScript engine and React Native's native code bring. */
  private runtime(): object {
    const timed =
      (start: (run: () => void, ms?: number) => NodeJS.Timeout) =>
      (work: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) =>
        Number(start(() => this.run(() => work(...values)), ms).unref())
    const setTimer = timed(setTimeout)
    return {
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, make: () => Callable) =>
        this.callables.set(name, make),
      RN$handleException: (error: unknown) => {
        this.report(error)
        return true
      },
      RN$LegacyInterop_UIManager_getConstants: () => ({}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      __nativeComponentRegistry__hasComponent: (name: string) => this.hasView(name),
      nativeFabricUIManager: this.screen.renderer,
      nativeLoggingHook() {},
      nativePerformanceNow: () => performance.now(),
      setTimeout: setTimer,
      clearTimeout,
      setInterval: timed(setInterval),
      clearInterval,
      requestAnimationFrame: (draw: (time: number) => void) =>
        setTimer(() => draw(performance.now()), 16),
      cancelAnimationFrame: clearTimeout,
      btoa,
      atob,
      TextEncoder,
    }
  }

  private natives(backendUrl: string): object {
    const answers = nativeModules(backendUrl, this.secrets, (event, ...values) =>
      this.call('RCTDeviceEventEmitter', 'emit', event, ...values),
    )
    const modules = new Map<string, object>()
    const moduleNamed = (name: string, make: (members: Members) => object) => {
      if (!native.names.has(name)) return undefined
      if (!modules.has(name)) modules.set(name, make(answers[name] ?? {}))
      return modules.get(name)
    }
    const anyFunction = (members: Members) =>
      standIn({getConstants: () => ({}), ...members}, () => true, native.later)
    const expoFunctions = (members: Members) =>
      standIn(
        Object.assign(new NativeObject(), members),
        name => native.names.has(name),
        native.later,
      )
    const reactModule = (name: string) => moduleNamed(name, anyFunction)
    return {
      __turboModuleProxy: reactModule,
      nativeModuleProxy: new Proxy({}, {get: (_, name) => reactModule(String(name))}),
      NitroModulesProxy: {version: nitroVersion, createHybridObject: fastStore},
      __workletsModuleProxy: new Proxy({}, {get: () => () => []}),
      __reanimatedModuleProxy: new Proxy({}, {get: () => () => []}),
      expo: {
        modules: new Proxy({}, {get: (_, name) => moduleNamed(String(name), expoFunctions)}),
        getViewConfig: () => ({validAttributes: {}, directEventTypes: {}}),
        EventEmitter: NativeObject,
        NativeModule: NativeObject,
        SharedObject: NativeObject,
        SharedRef: NativeObject,
      },
    }
  }

  private noteModules(): void {
    let define: Define
    Object.defineProperty(this.global, '__d', {
      set(given: Define) {
        define = given
      },
      get: () => (factory: unknown, id: number, dependencies: unknown) => {
        this.moduleIds.push(id)
        define(factory, id, dependencies)
      },
    })
  }
}

/** The methods that all native objects of Expo have. */
class NativeObject {
  listeners: [event: string, hear: (value: unknown) => void][] = []
  addListener(...listener: [string, (value: unknown) => void]) {
    this.listeners.push(listener)
    return {remove() {}}
  }
  emit(event: string, value: unknown) {
    for (const [name, hear] of this.listeners) if (name === event) hear(value)
  }
  removeAllListeners() {}
}

/**
 * A native module with the given members. Any other capitalised name is a class, any other known name a
 * function that answers nothing, or a promise of nothing.
 */
function standIn(
  members: Members,
  hasFunction: (name: string) => boolean,
  later: Set<string>,
): object {
  return new Proxy(members, {
    get(_, name) {
      if (typeof name === 'symbol' || name in members || name === 'then') return members[name]
      const isLater = later.has(name) || name.endsWith('Async')
      if (/^[A-Z]/.test(name)) members[name] = class extends NativeObject {}
      else if (hasFunction(name)) members[name] = () => (isLater ? Promise.resolve() : undefined)
      return members[name]
    },
  })
}

function codeIn(bundle: string): string {
  const files = readdirSync(bundle, {recursive: true, encoding: 'utf8'})
  const entry = files.find(file => file.endsWith('.js'))
  if (!entry) throw new Error(`No code in ${bundle}`)
  return readFileSync(join(bundle, entry), 'utf8')
}
