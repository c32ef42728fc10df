import {type ReactNode, useEffect} from 'react'
import {simulatedPhone} from '../phone'
import {Desk} from './Desk'
import {type AppOnDesk, opensDesk, PHONE_FRAME, PHONE_STARTED} from './frame'
import {SystemDialog} from './SystemDialog'
import {focusStyle} from './styles'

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
  return (
    <>
      <style>{focusStyle}</style>
      {children}
      <SystemDialog />
    </>
  )
}
