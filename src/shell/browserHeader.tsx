import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'
import type {BarColors} from '@/components/page/TopBar'

/** On a phone the navigator's own header is good as it is. */
export const browserHeader = (_: BarColors): NativeStackNavigationOptions => ({})
