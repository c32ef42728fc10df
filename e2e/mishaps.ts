import type {PhoneOnDesk} from '@/platform/simulated/panel/frame'

/*
 * What can go wrong with a phone, a car or a server. These functions run in the page, so they can use nothing
 * from outside themselves.
 */

/** `lot`, from 0 up to 1, chooses one of its kinds. */
export type Mishap = (phone: PhoneOnDesk, lot: number) => unknown

export const MISHAPS = {
  reachability: ({network}, lot) =>
    network.setReachability(lot < 0.4 ? 'offline' : lot < 0.9 ? 'online' : 'unknown'),
  'next answer': ({network}, lot) => {
    const status = [0, 401, 422, 426, 500, 503][Math.floor(lot * 6)]
    network.answerNext(status ? {status} : 'lost')
  },
  /** Later requests are answered before it. */
  'late answer': ({operations}, lot) =>
    operations.fail('network.request', {lateMs: 500 + lot * 4000, times: 1 + Math.floor(lot * 3)}),
  'no answer': ({operations}) => operations.fail('network.request', {hang: true, times: 1}),

  bluetooth: ({bluetooth}, lot) =>
    bluetooth.setState(
      lot < 0.5 ? 'on' : lot < 0.8 ? 'off' : lot < 0.9 ? 'resetting' : 'unauthorized',
    ),
  'adapter fails': ({car}, lot) => {
    const faults = [
      'noAnswer',
      'lateAnswer',
      'garbled',
      'lostLink',
      'unknownCommand',
      'stopped',
      'selfReset',
      'noData',
      'canError',
      'bufferFull',
      'missingFrame',
      'swappedFrames',
      'writeError',
      'refusedConnect',
      'refusedScan',
      'otherVin',
      'codeReturns',
    ] as const
    const place = lot * faults.length
    const fault = faults[Math.floor(place)]
    if (fault)
      car.faults.start(fault, place % 1 < 0.7 ? {times: 1 + Math.floor((place % 1) * 8)} : {})
  },
  'adapter recovers': ({car}) => {
    car.faults.end()
    car.setPower(true)
  },
  'adapter without power': ({car}, lot) => car.setPower(lot < 0.5),
  'link drops': ({car}) => car.drop(),
  'another car': ({car}, lot) => {
    const cars = [
      'petrol',
      'misfires',
      'oldKLine',
      'longAddresses',
      'electric',
      'motorbike',
    ] as const
    car.choose(cars[Math.floor(lot * cars.length)] ?? 'petrol')
  },
  key: ({car}, lot) => (lot < 0.3 ? car.crank() : car.turnKey(lot < 0.5 ? 'off' : 'running')),

  location: ({location}, lot) => {
    const reception = lot < 0.3 ? 'none' : lot < 0.5 ? 'poor' : 'good'
    location.settings.setState({reception, servicesOn: lot < 0.8})
  },
  /** The position jumps into the sea, to another country, or back to the drive. */
  jump: ({location}, lot) => {
    const places = [
      {latitude: 0, longitude: 0},
      {latitude: 35.68, longitude: 139.76, speed: 90},
      null,
    ]
    location.settings.setState({place: places[Math.floor(lot * 3)] ?? null})
  },
  permission: ({permissions}, lot) => {
    const kinds = [
      'location',
      'backgroundLocation',
      'camera',
      'microphone',
      'notifications',
      'bluetooth',
    ] as const
    const held = ['granted', 'refused', 'refusedForGood', 'unasked'] as const
    const place = lot * kinds.length
    permissions.set(
      kinds[Math.floor(place)] ?? 'location',
      held[Math.floor((place % 1) * 4)] ?? 'granted',
    )
    permissions.reply(lot % 0.1 < 0.03 ? 'refuse' : 'allow')
  },

  'storage is full': ({operations}, lot) => {
    const stores = [
      'kv.set',
      'secure.set',
      'kv.get',
      'secure.get',
      'kv.remove',
      'kv.keys',
      'kv.setAtOnce',
    ]
    const operation = `stores.${stores[Math.floor(lot * stores.length)]}`
    operations.fail(operation, {error: new Error(`No ${operation}`), times: 5})
  },
  /** Camera, gallery, microphone, voice, sharing, tags, other apps. */
  'a part of the phone fails': ({operations, speech}, lot) => {
    const parts = [
      'pictures.take',
      'pictures.pick',
      'pictures.readText',
      'pictures.reencode',
      'pictures.still',
      'speech.speak',
      'speech.listen',
      'speech.playClip',
      'sharing.shareFile',
      'sharing.shareText',
      'sharing.downloadZip',
      'sharing.write',
      'sharing.copyText',
      'links.open',
      'nfc.writeUri',
      'notifications.show',
      'location.current',
      'location.watch',
      'backgroundTasks.startLocation',
      'display.lockLandscape',
      'haptics.light',
      'bluetooth.scan',
      'bluetooth.write',
      'google.signIn',
    ]
    const place = lot * parts.length
    const part = parts[Math.floor(place)] ?? ''
    operations.fail(part, {error: new Error(`No ${part}`), times: 1})
    if (place % 1 < 0.2) speech.fail('no-speech')
    speech.settings.setState({available: place % 1 < 0.9})
  },
  clock: ({clock}, lot) => {
    const day = 24 * 60 * 60 * 1000
    const days = [-400, -1, -0.04, 0, 0, 0.04, 1, 40][Math.floor(lot * 8)]
    if (days) clock.setAhead(days * day)
    else clock.setRight()
  },
  letters: ({app}, lot) => app.setLetterSize([1, 1.5, 2][Math.floor(lot * 3)] ?? 1),
  away: ({app}) => {
    app.setState('background')
    app.setState('active')
  },
  'small picture': ({pip}, lot) => (lot < 0.5 ? pip.leaveApp() : pip.returnToApp()),
  control: ({controls}, lot) => controls[Math.floor(lot * controls.length)]?.run(),

  notice: ({notifications}, lot) => {
    const place = lot * 3
    const vehicleId = [1, 2, 999, 'x'][Math.floor((place % 1) * 4)]
    const pages = [
      '/vehicles/create',
      '/services/guide',
      '/health',
      '/reminders',
      '/odometer',
      '/services/create',
      '/services',
      '/refuels/create',
      '/refuels',
      'dossier',
      '/feedback',
      '/reports?ky=thang&at=2026-02-31',
      '/reports?ky=quy',
      '/achievements',
      '/obd2-history',
      '/buy-obd2-device',
      '/transfer-requests',
      '/leaderboard?category=nonsense',
      '/vehicles/999/refuels',
      '/nowhere',
      '',
    ]
    const url = pages[Math.floor((place % 1) * pages.length)]
    const data = [
      {type: 'dtc_alert', vehicleId},
      {type: 'gps_trip_saved', vehicleId},
      {url, vehicleId},
    ]
    notifications.tap({id: 0, title: '', body: '', data: data[Math.floor(place)] ?? {}})
  },
  link: ({links}, lot) => {
    const opened = [
      'tarquel://autodrive?vehicleId=1&deviceId=D8%3A0B%3ACB%3A32%3A70%3A10',
      'tarquel://autodrive?vehicleId=999&deviceId=nobody',
      'tarquel://autodrive?vehicleId=-1',
      'tarquel://',
      'https://example.com/connect',
    ]
    links.follow(opened[Math.floor(lot * opened.length)] ?? '')
  },
} satisfies Record<string, Mishap>

/** Ends all mishaps. */
export const allWell: Mishap = ({
  network,
  operations,
  bluetooth,
  car,
  location,
  permissions,
  clock,
  speech,
  app,
}) => {
  operations.heal()
  network.settings.setState({nextAnswers: [], reachability: 'online'})
  bluetooth.setState('on')
  car.faults.end()
  car.setPower(true)
  location.settings.setState({reception: 'good', servicesOn: true, place: null})
  permissions.reply('allow')
  permissions.allowRefused()
  speech.settings.setState({available: true})
  clock.setRight()
  app.setState('active')
  app.setLetterSize(1)
}
