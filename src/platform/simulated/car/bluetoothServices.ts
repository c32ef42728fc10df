import type {Characteristic, Service} from '@/platform/bluetooth/types'

const uuid = (short: string) => `0000${short}-0000-1000-8000-00805f9b34fb`

const can = (short: string, ...abilities: (keyof Characteristic)[]): Characteristic => ({
  uuid: short.length === 4 ? uuid(short) : short,
  read: abilities.includes('read'),
  write: abilities.includes('write'),
  writeNoResponse: abilities.includes('writeNoResponse'),
  notify: abilities.includes('notify'),
  indicate: abilities.includes('indicate'),
})

const STANDARD: Service[] = [
  {uuid: uuid('1800'), characteristics: [can('2a00', 'read', 'write', 'notify')]},
  {uuid: uuid('180a'), characteristics: [can('2a29', 'read')]},
]
const twoWays = {uuid: uuid('fff0'), characteristics: [can('fff1', 'notify'), can('fff2', 'write')]}
const CUSTOM = 'bef8d6c9-9c21-4c9e-b632-bd58c1009f9f'

/** The Bluetooth services of different adapters. One of them carries the serial line. */
export const SERVICE_SHAPES = {
  usual: [...STANDARD, twoWays],
  /** Two services look right, but the first one leads nowhere. */
  besideAnother: [
    ...STANDARD,
    {uuid: uuid('ffe0'), characteristics: [can('ffe1', 'write', 'notify')]},
    twoWays,
  ],
  oneForBothWays: [
    ...STANDARD,
    {uuid: uuid('ffe0'), characteristics: [can('ffe1', 'write', 'writeNoResponse', 'notify')]},
  ],
  withoutResponse: [
    ...STANDARD,
    {
      uuid: uuid('18f0'),
      characteristics: [can('2af0', 'indicate'), can('2af1', 'writeNoResponse')],
    },
  ],
  custom: [
    ...STANDARD,
    {uuid: CUSTOM, characteristics: [can(CUSTOM.replace('bef8', 'bef9'), 'write', 'notify')]},
  ],
  none: STANDARD,
} satisfies Record<string, Service[]>

export type ServiceShape = keyof typeof SERVICE_SHAPES

/** The service that carries the serial line: the last one of the shape. */
export const serialServiceOf = (shape: ServiceShape): Service | undefined =>
  shape === 'none' ? undefined : SERVICE_SHAPES[shape].at(-1)
