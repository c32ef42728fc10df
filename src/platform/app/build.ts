import Constants from 'expo-constants'
import type {BuildSettings} from './types'

const config = Constants.expoConfig
const extra: BuildSettings = config?.extra ?? {}

export const build: BuildSettings = {
  ...extra,
  version: config?.version,
  packageId: config?.android?.package,
  pushProjectId: extra.pushProjectId ?? Constants.easConfig?.projectId,
}
