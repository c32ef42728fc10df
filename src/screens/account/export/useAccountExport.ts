import {useMutation} from '@tanstack/react-query'
import {type AccountExport, accountExportApi} from '@/api/accountExport'
import {storedToken} from '@/api/client/credentials'
import {sessionNumber} from '@/api/client/session'
import {showFailure} from '@/components/dialogs/dialogs'
import {translate} from '@/i18n'
import {sharing} from '@/platform/sharing'
import {useAuthStore} from '@/stores/auth'

const sayFailed = {onError: () => showFailure('export.error_msg')}

/** The account's data, loaded when asked for and forgotten with the screen. */
export function useAccountExport() {
  const loading = useMutation({mutationFn: accountExportApi.load, gcTime: 0})
  const sharingText = useMutation({mutationFn: shareAsText, gcTime: 0})
  const sharingTables = useMutation({mutationFn: shareTables})
  return {
    loaded: loading.data,
    isLoading: loading.isPending,
    load: () => loading.mutate(undefined, sayFailed),
    forget: loading.reset,
    share: () => loading.data && sharingText.mutate(loading.data, sayFailed),
    isDownloading: sharingTables.isPending,
    shareTables: () => sharingTables.mutate(undefined, sayFailed),
  }
}

/** Phones refuse a text of 1 MB without a word, and many apps stop long before. */
const LONGEST_TEXT = 100_000

async function shareAsText(record: AccountExport): Promise<void> {
  const text = JSON.stringify(record, null, 2)
  const title = translate('export.title')
  if (text.length <= LONGEST_TEXT) return sharing.shareText({title, text})
  const uri = await sharing.write('tarquel.json', text)
  await sharing.shareFile({title, type: 'application/json', uri})
}

async function shareTables(): Promise<void> {
  const session = sessionNumber()
  const token = useAuthStore.getState().token ?? (await storedToken.get())
  const uri = await accountExportApi.downloadTables(token)
  // Somebody else may have signed in meanwhile.
  if (sessionNumber() !== session) return
  await sharing.shareFile({title: translate('export.title'), type: 'application/zip', uri})
}
