import {serverMessage, statusOf} from '@/api/client/client'
import {obdApi} from '@/api/obd'
import {type DtcInfo, loadDtcLookup} from '@/services/obd/troubleCodes'

export type Found =
  | {info: DtcInfo; isOffline: boolean}
  /** In the server's words, if it said any. */
  | {refusal: string | undefined}

/** Asks the server first, which may know more than the phone. Rejects when nobody can be asked. */
export async function findCode(code: string, make: string | null): Promise<Found> {
  try {
    const info = await askServer(code)
    return {info: info.known ? info : ((await titleOfMaker(code, make)) ?? info), isOffline: false}
  } catch (error) {
    if (statusOf(error) === 422) return {refusal: serverMessage(error)}
    const {lookupDtcOfflineForMake} = await loadDtcLookup()
    return {info: lookupDtcOfflineForMake(code, make), isOffline: true}
  }
}

async function askServer(code: string): Promise<DtcInfo> {
  const {data} = (await obdApi.lookupDtc(code)).data
  if (typeof data?.known !== 'boolean') throw new Error('This is no description of a code')
  return data
}

const titleOfMaker = (code: string, make: string | null) =>
  loadDtcLookup().then(
    lookup => lookup.lookupDtcManufacturerOffline(code, make),
    () => null,
  )
