import {hasStartedLocationUpdatesAsync} from 'expo-location'
import type {BackgroundTasks} from './types'

export const backgroundTasks: BackgroundTasks = {isRunning: hasStartedLocationUpdatesAsync}
