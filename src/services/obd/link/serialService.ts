import type {Characteristic, Service} from '@/platform/bluetooth'
import type {Log} from './serialLine'

type SerialService = {uuid: string; transmit: Characteristic; receive: Characteristic}

/** Best first. */
const PREFERRED_SERIAL_SERVICE_PREFIXES = ['000018f0', '0000fff0', '0000ffe0', 'e7810a71']

/** Every device has these; they never carry commands. */
const IGNORED_SERVICE_UUIDS = ['1800', '1801', '180a'].map(
  short => `0000${short}-0000-1000-8000-00805f9b34fb`,
)

/** The service through which an adapter takes commands and sends replies, if it has one. */
export function chooseSerialService(services: Service[], log: Log): SerialService | undefined {
  const found = services.map(service => ({...service, uuid: service.uuid.toLowerCase()}))
  log('#services', found.map(({uuid}) => uuid).join(','))
  const candidates = found
    .filter(({uuid}) => !IGNORED_SERVICE_UUIDS.includes(uuid))
    .flatMap(({uuid, characteristics}): SerialService[] => {
      for (const characteristic of characteristics)
        log('#char', `${uuid} ${characteristic.uuid} [${abilitiesOf(characteristic)}]`)
      const transmit =
        characteristics.find(({write}) => write) ??
        characteristics.find(({writeNoResponse}) => writeNoResponse)
      const receive =
        characteristics.find(({notify}) => notify) ?? characteristics.find(({indicate}) => indicate)
      return transmit && receive ? [{uuid, transmit, receive}] : []
    })
  // Sorting keeps the order found among equals.
  return candidates.sort((one, other) => rankOf(one) - rankOf(other))[0]
}

function rankOf({uuid}: SerialService): number {
  const rank = PREFERRED_SERIAL_SERVICE_PREFIXES.findIndex(prefix => uuid.startsWith(prefix))
  return rank < 0 ? PREFERRED_SERIAL_SERVICE_PREFIXES.length : rank
}

function abilitiesOf({read, write, writeNoResponse, notify, indicate}: Characteristic): string {
  const abilities = {read, write, writeNoResp: writeNoResponse, notify, indicate}
  return Object.entries(abilities)
    .flatMap(([name, able]) => (able ? name : []))
    .join('|')
}
