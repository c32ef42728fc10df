import {
  type CustomPidDefinition,
  decodeCustomPidValue,
  resolveCustomPidsForVehicle,
} from '@/services/obd/customPids/definitions'
import {extractLongPayload, extractPayload, isFailureReply} from '@/services/obd/elm327/replyText'
import {isPlausibleValue, PID_REGISTRY} from '@/services/obd/pidRegistry'
import {type Figure, microseconds} from './bench'

const BATTERY_REPLY = [
  '03E',
  '0:620101EFFBE7',
  ...Array.from({length: 8}, (_, index) => `${index + 1}:0102030405060${index}`),
].join('\r')

function decodeValue(call: number): void {
  const reply = `410C${(0x1000 + (call % 0x6000)).toString(16)}`
  if (isFailureReply(reply)) return
  const value = PID_REGISTRY['0C']?.decode(extractPayload(reply, '01', '0C') ?? []) ?? null
  isPlausibleValue('0C', value)
}

function decodeOwnValue(definition: CustomPidDefinition): void {
  const payload = extractLongPayload(BATTERY_REPLY, definition.mode, definition.pid)
  if (payload) decodeCustomPidValue(definition, payload)
}

/** How long it takes to read an answer of the adapter. It answers up to twenty times a second. */
export default function decoding(): Figure[] {
  const current = resolveCustomPidsForVehicle('Kia', 'Niro EV').find(({unit}) => unit === 'A')
  if (!current) throw new Error('The battery current is missing from the tables')
  return [
    {name: 'a standard value', value: microseconds(decodeValue), unit: 'µs', atMost: 20},
    {
      name: "a manufacturer's value in nine frames",
      value: microseconds(() => decodeOwnValue(current)),
      unit: 'µs',
      atMost: 20,
    },
  ]
}
