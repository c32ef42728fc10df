import {lookupDtcOfflineForMake, suggestDtcOffline} from '@/services/obd/troubleCodes/lookup'

declare global {
  interface Window {
    /** The mean time to look up one code, in ms. Some of the codes stand in no table. */
    measureLookups(): number
  }
}

const ROUNDS = 50

window.measureLookups = () => {
  const codes = ['P0420', 'P1604', 'C0031', 'U3FFF']
  const start = performance.now()
  for (let round = 0; round < ROUNDS; round++) {
    for (const code of codes) {
      lookupDtcOfflineForMake(code, 'Toyota')
      suggestDtcOffline(code.slice(0, 2))
    }
  }
  return (performance.now() - start) / ROUNDS / codes.length
}
