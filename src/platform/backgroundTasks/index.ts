import {hasStartedLocationUpdatesAsync} from 'expo-location'
import type {BackgroundTasks} from './types'

const backgroundTasks: BackgroundTasks = {isRunning: hasStartedLocationUpdatesAsync}

export const {isRunning} = backgroundTasks
