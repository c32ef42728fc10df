import {useState} from 'react'
import {vehiclesApi} from '@/api/vehicles'
import {confirm, showFailure} from '@/components/dialogs/dialogs'
import {useBriefly} from '@/components/useBriefly'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {sharing} from '@/platform/sharing'

const COPIED_MS = 2000

/** The public link of a vehicle's notebook, as far as this visit knows of one. */
export function useNotebookLink(vehicleId: number) {
  const [link, setLink] = useState<string>()
  const [isCreating, setCreating] = useState(false)
  const [isCopied, showCopied] = useBriefly<true>()

  const copyLink = (text: string) =>
    sharing.copyText(text).then(
      () => showCopied(true, COPIED_MS),
      () => showFailure(),
    )

  async function create() {
    setCreating(true)
    try {
      const url = (await vehiclesApi.shareToken(vehicleId, true)).data.data?.share_url
      if (!url) throw new Error('An answer without a link')
      setLink(url)
      ask({
        title: translate('dossier.link_ready_title'),
        message: translate('dossier.link_ready_msg'),
        buttons: [
          {text: translate('dossier.link_copy'), onPress: () => copyLink(url)},
          {text: translate('dossier.link_share'), onPress: () => share(url)},
          {text: translate('dossier.link_close'), style: 'cancel'},
        ],
      })
    } catch {
      showFailure('dossier.link_error')
    } finally {
      setCreating(false)
    }
  }

  const revoke = () =>
    confirm({
      title: 'dossier.revoke_link_title',
      message: 'dossier.revoke_link_msg',
      action: 'dossier.revoke_link_btn',
      isDestructive: true,
      onConfirm: () =>
        vehiclesApi.shareToken(vehicleId, false).then(
          () => setLink(undefined),
          () => showFailure('dossier.revoke_error'),
        ),
    })

  return {link, isCreating, isCopied, create, copy: () => link && copyLink(link), revoke}
}

export const share = (text: string) => sharing.shareText({title: translate('dossier.title'), text})
