import {NavigationBar} from 'expo-navigation-bar'
import type {Display} from './types'

const display: Display = {
  hideNavigationBar: async () => NavigationBar.setHidden(true),
}

export const {hideNavigationBar} = display
