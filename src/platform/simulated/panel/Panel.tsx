import type {PhoneOnDesk} from './frame'
import {AppSection} from './sections/AppSection'
import {CarSection} from './sections/CarSection'
import {LinksSection} from './sections/LinksSection'
import {NetworkSection} from './sections/NetworkSection'
import {OperationsSection} from './sections/OperationsSection'
import {PermissionsSection} from './sections/PermissionsSection'
import {PositionSection} from './sections/PositionSection'
import {SpeechSection} from './sections/SpeechSection'
import {TasksSection} from './sections/TasksSection'

export const Panel = ({phone, restart}: {phone: PhoneOnDesk; restart: () => void}) => (
  <>
    <AppSection phone={phone} restart={restart} />
    <NetworkSection network={phone.network} />
    <PermissionsSection permissions={phone.permissions} />
    <LinksSection phone={phone} />
    <PositionSection phone={phone} />
    <TasksSection phone={phone} restart={restart} />
    <CarSection phone={phone} />
    <SpeechSection phone={phone} />
    <OperationsSection operations={phone.operations} />
  </>
)
