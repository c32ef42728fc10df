import NfcManager, {Ndef, NfcTech} from 'react-native-nfc-manager'
import {untilDone} from '../untilDone'
import type {Nfc} from './types'

const start = untilDone(() => NfcManager.start())

const letGo = () => NfcManager.cancelTechnologyRequest()

export const nfc: Nfc = {
  supported: () => NfcManager.isSupported(),
  enabled: () => NfcManager.isEnabled(),

  async writeUri(url) {
    await start()
    try {
      await NfcManager.requestTechnology(NfcTech.Ndef)
      await NfcManager.ndefHandler.writeNdefMessage(Ndef.encodeMessage([Ndef.uriRecord(url)]))
    } finally {
      await letGo().catch(() => {})
    }
  },

  cancel: letGo,
}
