import {registerRootComponent} from 'expo'
import {google} from '@/platform/google'
import {Root} from './Root'
import './backgroundTasks'

// The app may have been opened as the way back from a sign-in in the browser.
google.completePending()
registerRootComponent(Root)
