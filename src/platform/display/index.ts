import {NavigationBar} from 'expo-navigation-bar'
import type {Display} from './types'

export const display: Display = {
  hideNavigationBar: async () => NavigationBar.setHidden(true),
}
