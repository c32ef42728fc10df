import {lookupDtcOfflineForMake, suggestDtcOffline} from '@/services/obd/troubleCodes/lookup'

declare global {
  interface Window {
    /** The mean time of one search in milliseconds, of codes in each table and in none. */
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
