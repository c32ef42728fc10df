import type {FastifyRequest} from 'fastify'
import type {Store} from '../store/store'

/** The address under which anybody can read the vehicle's notebook; null while it is closed. */
export function notebookLink(store: Store, vehicle: number, request: FastifyRequest) {
  const link = store.one<{token: string}>(
    'select token from notebook_links where vehicle_id = ?',
    vehicle,
  )
  return link ? `${request.protocol}://${request.host}/s/${link.token}` : null
}

/** An address that was closed never opens again. */
export const closeNotebook = (store: Store, vehicle: number) =>
  store.run('delete from notebook_links where vehicle_id = ?', vehicle)
