import type {BtPairing} from '@/platform/btPairing'
import type {Opening, SerialLine} from './serialLine'

export async function openClassicLine(
  btPairing: BtPairing,
  {id, name, pin}: {id: string; name: string | null; pin: string},
  {assertWanted, log, onData, onLost}: Opening,
): Promise<SerialLine> {
  await btPairing.connectClassic(id, pin)
  assertWanted()
  log('#device', `${name ?? '?'} ${id} (classic)`)
  const offData = btPairing.onClassicData(({data}) => onData(data))
  const offDisconnected = btPairing.onClassicDisconnected(({reason}) => {
    log('#disconnect', `classic - ${reason ?? 'unknown'}`)
    onLost()
  })
  return {
    transport: 'classic',
    id: id,
    name,
    write: btPairing.writeClassic,
    detach() {
      offData()
      offDisconnected()
    },
  }
}
