import axios from 'axios'
import {network} from '@/platform/network'
import {apiClient} from './client'

/** For servers that aren't ours: the session's token and the app's headers stay at home. */
export const plainClient = axios.create({
  adapter: network.httpAdapter,
  timeout: apiClient.defaults.timeout,
})
