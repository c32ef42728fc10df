// All of Kivo loads as one piece, when it is first asked for. What two pieces share loads with the app.
export {useKivoAgentStore} from '@/kivo/store'
export {KivoChatScreen} from './KivoChatScreen'
export {KivoQuickPopover} from './KivoQuickPopover'
