import {simulatedPhone} from '../simulated/phone'
import type {Links} from './types'

export const links: Links = simulatedPhone.links
