import {simulatedPhone} from '../simulated/phone'
import type {Sharing} from './types'

const {operations} = simulatedPhone

export const sharing: Sharing = {
  appendFile: (form, field, file) =>
    operations.run('sharing.appendFile', [field, file], async () => {
      const content = await (await fetch(file.uri)).blob()
      form.append(field, new Blob([content], {type: file.type}), file.name)
    }),
  // The panel lists what was handed over.
  shareText: share => operations.run('sharing.shareText', [share], () => {}),
}
