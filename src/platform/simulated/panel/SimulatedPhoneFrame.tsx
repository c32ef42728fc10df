import {type ReactNode, useEffect} from 'react'
import {simulatedPhone} from '../phone'
import {Desk} from './Desk'
import {type Control, opensDesk, PHONE_FRAME, PHONE_STARTED} from './frame'
import {SystemDialog} from './SystemDialog'
import {focusStyle} from './styles'

type Props = {
  children: ReactNode
  /** What the app lets the panel do, such as log out. */
  controls: Control[]
}

export const SimulatedPhoneFrame = (props: Props) => (opensDesk ? <Desk /> : <Phone {...props} />)

function Phone({children, controls}: Props) {
  useEffect(() => {
    window.simulatedPhone = {...simulatedPhone, controls}
    if (window.name !== PHONE_FRAME) return
    simulatedPhone.system.attachPanel()
    window.parent.postMessage(PHONE_STARTED, window.origin)
  }, [controls])
  useEffect(() => simulatedPhone.system.attachScreen(), [])
  return (
    <>
      <style>{focusStyle}</style>
      {children}
      <SystemDialog />
    </>
  )
}
