import {btPairing, type ClassicDevice} from '@/platform/btPairing'

/** The phone lists a paired adapter wherever it is: only one that answers is in reach. */
export async function classicInReach(address: string): Promise<ClassicDevice | undefined> {
  const paired = await btPairing.discoverDevices().catch(() => [])
  const device = paired.find(other => other.address === address)
  const answers = !!device && (await btPairing.isInReach(address).catch(() => false))
  return answers ? device : undefined
}
