// All of Kivo is one chunk, which loads when it is first asked for: what two chunks share loads with the app.
export {useKivoAgentStore} from '@/kivo/store'
export {KivoChatScreen} from './KivoChatScreen'
export {KivoQuickPopover} from './KivoQuickPopover'
