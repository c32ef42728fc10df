import {createStore} from 'zustand/vanilla'
import type {Device} from '../app/types'
import type {
  AndroidAnswer,
  AndroidPermission,
  PermissionAnswer,
  PermissionKind,
  Permissions,
} from '../permissions/types'
import type {Operations} from './operations'
import {browserTexts} from './stores'
import type {System} from './system'

export type GuardedKind = Exclude<PermissionKind, 'preciseLocation'> | 'bluetooth'
/** Only the location can be given approximately. */
type Held = 'unasked' | 'granted' | 'approximate' | 'refused' | 'refusedForGood'
/** The answer to the app's next requests; "ask" shows the phone's dialog. */
type Reply = 'allow' | 'approximate' | 'refuse' | 'refuseForGood' | 'ask'

const ANDROID_12 = 31
const ANDROID_13 = 33

const kindOf: Record<AndroidPermission, GuardedKind> = {
  ACCESS_FINE_LOCATION: 'location',
  BLUETOOTH_SCAN: 'bluetooth',
  BLUETOOTH_CONNECT: 'bluetooth',
}

const allUnasked: Record<GuardedKind, Held> = {
  location: 'unasked',
  backgroundLocation: 'unasked',
  camera: 'unasked',
  photos: 'unasked',
  microphone: 'unasked',
  notifications: 'unasked',
  bluetooth: 'unasked',
}

const KEPT = 'phone:permissions'

export function createPermissions(operations: Operations, system: System, device: Device) {
  const texts = browserTexts()
  const settings = createStore<{held: Record<GuardedKind, Held>; reply: Reply}>(() => ({
    held: {...allUnasked, ...JSON.parse(texts.getItem(KEPT) ?? '{}')},
    reply: 'allow',
  }))

  // Stored, since permissions outlive the app.
  settings.subscribe(({held}) => texts.setItem(KEPT, JSON.stringify(held)))

  const set = (kind: GuardedKind, held: Held) =>
    settings.setState(before => ({held: {...before.held, [kind]: held}}))

  function heldNow(kind: GuardedKind): Held {
    if (kind === 'photos' && device.apiLevel >= ANDROID_13) return 'granted'
    if (kind === 'notifications' && device.apiLevel < ANDROID_13) return 'granted'
    return settings.getState().held[kind]
  }

  async function decide(kind: GuardedKind): Promise<Held> {
    const held = heldNow(kind)
    if (held === 'granted' || held === 'refusedForGood') return held
    if (kind === 'backgroundLocation' && !isGranted('location')) return 'refused'
    const decided = afterReply(kind, held, await replyTo(kind))
    set(kind, decided)
    return decided
  }

  async function replyTo(kind: GuardedKind): Promise<Reply> {
    const {reply} = settings.getState()
    if (reply !== 'ask') return reply
    const said = await system.ask({
      title: `Allow Tarquel to use ${names[kind]}?`,
      choices: [
        {label: 'Allow', value: 'allow'},
        ...(kind === 'location' && device.apiLevel >= ANDROID_12 ? [approximately] : []),
        {label: "Don't allow", value: 'refuse'},
      ],
    })
    return said === 'allow' || said === 'approximate' ? said : 'refuse'
  }

  const isGranted = (kind: GuardedKind) => answerOf(kind, heldNow(kind)).granted

  return {
    get: kind =>
      operations.run('permissions.get', [kind], () => answerOf(kind, heldNow(guardedBy(kind)))),
    request: kind =>
      operations.run('permissions.request', [kind], async () =>
        answerOf(kind, await decide(guardedBy(kind))),
      ),
    checkAndroid: name =>
      operations.run('permissions.checkAndroid', [name], () => heldNow(kindOf[name]) === 'granted'),
    requestAndroid<Name extends AndroidPermission>(asked: Name[]) {
      return operations.run('permissions.requestAndroid', [asked], async () => {
        const answers: Partial<Record<Name, AndroidAnswer>> = {}
        // Permissions of one kind share one dialog.
        const decided = new Map<GuardedKind, Held>()
        for (const name of asked) {
          const kind = kindOf[name]
          const exists = kind !== 'bluetooth' || device.apiLevel >= ANDROID_12
          const held = exists ? (decided.get(kind) ?? (await decide(kind))) : 'refusedForGood'
          decided.set(kind, held)
          answers[name] = androidAnswers[held]
        }
        return answers as Record<Name, AndroidAnswer>
      })
    },

    settings,
    set,
    /** For other parts of the simulated phone. */
    isGranted,
    /** Older phones ask nobody before they use a paired device. */
    mayUseDevices: () => device.apiLevel < ANDROID_12 || isGranted('bluetooth'),
    isApproximate: () => heldNow('location') === 'approximate',
    decide,
    reply: (reply: Reply) => settings.setState({reply}),
    /** Allows all that was refused, as a user can in the phone's settings. */
    allowRefused(): void {
      const {held} = settings.getState()
      for (const kind of Object.keys(held) as GuardedKind[])
        if (held[kind].startsWith('refused')) set(kind, 'granted')
    },
  } satisfies Permissions & Record<string, unknown>
}

const approximately = {label: 'Only approximately', value: 'approximate'}

const guardedBy = (kind: PermissionKind): GuardedKind =>
  kind === 'preciseLocation' ? 'location' : kind

/** Android stops asking after the second refusal. */
function afterReply(kind: GuardedKind, held: Held, reply: Reply): Held {
  if (reply === 'approximate' && kind === 'location') return 'approximate'
  if (reply === 'allow' || reply === 'approximate') return 'granted'
  if (held === 'approximate') return held
  return reply === 'refuseForGood' || held === 'refused' ? 'refusedForGood' : 'refused'
}

const answerOf = (kind: PermissionKind | GuardedKind, held: Held): PermissionAnswer => ({
  granted: held === 'granted' || (held === 'approximate' && kind === 'location'),
  canAskAgain: held !== 'refusedForGood',
})

const androidAnswers: Record<Held, AndroidAnswer> = {
  unasked: 'denied',
  granted: 'granted',
  approximate: 'denied',
  refused: 'denied',
  refusedForGood: 'never_ask_again',
}

const names: Record<GuardedKind, string> = {
  location: 'your location',
  backgroundLocation: 'your location all the time',
  camera: 'the camera',
  photos: 'your photos',
  microphone: 'the microphone',
  notifications: 'notifications',
  bluetooth: 'devices nearby',
}

export type SimulatedPermissions = ReturnType<typeof createPermissions>
