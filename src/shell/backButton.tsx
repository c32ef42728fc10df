import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'

/** The phone has a good one of its own. */
export const backButton: NativeStackNavigationOptions = {}
