import {type ReactNode, useEffect} from 'react'
import {useStore} from 'zustand'
import {simulatedPhone} from '../phone'
import {holdBrowserBack} from './browserBack'
import {Desk} from './Desk'
import {type AppOnDesk, opensDesk, PHONE_FRAME, PHONE_STARTED} from './frame'
import {SystemDialog} from './SystemDialog'
import {appStyle} from './styles'

type Props = {app: AppOnDesk; children: ReactNode}

export const SimulatedPhoneFrame = (props: Props) => (opensDesk ? <Desk /> : <Phone {...props} />)

function Phone({app, children}: Props) {
  useEffect(() => {
    window.simulatedPhone = {...simulatedPhone, ...app}
    if (window.name !== PHONE_FRAME) return
    simulatedPhone.system.attachPanel()
    window.parent.postMessage(PHONE_STARTED, window.origin)
  }, [app])
  useEffect(() => simulatedPhone.system.attachScreen(), [])
  useEffect(holdBrowserBack, [])
  useEffect(() => simulatedPhone.car.choose('longAddresses'), [])
  return (
    <>
      <style>{appStyle}</style>
      {children}
      <SmallPicture />
      <SystemDialog />
    </>
  )
}

/** Covers the app in picture-in-picture. A tap opens it again. */
function SmallPicture() {
  const {settings, returnToApp} = simulatedPhone.pip
  const isShown = useStore(settings, ({isInPip}) => isInPip)
  return isShown ? (
    <button
      type="button"
      className="small-picture"
      aria-label="Open the app"
      onClick={returnToApp}
    />
  ) : null
}
