import type {ScreenReader} from './types'

export const screenReader: ScreenReader = {knowsRoles: false}
