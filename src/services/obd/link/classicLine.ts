import type {BtPairing} from '@/platform/btPairing'
import {LinkError} from './errors'
import type {Opening, SerialLine} from './serialLine'

export async function openClassicLine(
  btPairing: BtPairing,
  {id, name, pin}: {id: string; name: string | null; pin: string},
  {assertWanted, log, onData, onLost}: Opening,
): Promise<SerialLine> {
  let lost = false
  // Listens before it connects, or a link that drops at once would seem to stand.
  const offData = btPairing.onClassicData(({data}) => onData(data))
  const offDisconnected = btPairing.onClassicDisconnected(({reason}) => {
    lost = true
    log('#disconnect', `classic - ${reason ?? 'unknown'}`)
    onLost()
  })
  const detach = () => {
    offData()
    offDisconnected()
  }
  try {
    await btPairing.connectClassic(id, pin)
    assertWanted()
    if (lost) throw new LinkError('obd.connect_hw_timeout')
  } catch (error) {
    detach()
    throw error
  }
  log('#device', `${name ?? '?'} ${id} (classic)`)
  return {transport: 'classic', id, name, write: btPairing.writeClassic, detach}
}
