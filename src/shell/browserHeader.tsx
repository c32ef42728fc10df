import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'
import type {BarColors} from '@/components/page/TopBar'

/** The phone has a good one of its own. */
export const browserHeader = (_: BarColors): NativeStackNavigationOptions => ({})
