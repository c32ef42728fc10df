import {useEffect, useState} from 'react'
import {pip} from '@/platform/pip'
import {requestKeepAlivePermissions, startObdKeepAlive} from '@/services/obd/session/keepAlive'
import {PermissionManager} from '@/services/permissions'

export function usePipSupported(): boolean {
  const [isSupported, setSupported] = useState(false)
  useEffect(() => {
    pip.isPipSupported().then(setSupported, () => {})
  }, [])
  return isSupported
}

/** Makes the cockpit a small picture over other apps. The link should outlive that, but needn't. */
export async function handlePressPip(): Promise<void> {
  const background = await PermissionManager.getLocationBackgroundStatus().catch(() => null)
  if (!background?.granted) await requestKeepAlivePermissions()
  await startObdKeepAlive()
  pip.enterPipMode().catch(() => {})
}
