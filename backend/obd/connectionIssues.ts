import type {Backend} from '../api'
import {anything, id, record} from '../http/schema'
import {ownVehicle} from '../vehicles/queries'

export function connectionIssueRoutes({api, store, now}: Backend) {
  const report = record(
    {vehicle_id: id()},
    {
      device_name: anything(),
      platform: anything(),
      recovered: anything(),
      attempts: anything(),
      session_log: anything(),
      queuedAt: anything(),
    },
  )
  api.post('/obd2/connection-issues', {schema: {body: report}}, (request, reply) => {
    const {vehicle_id, queuedAt, ...issue} = request.body
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const added = store.insertOnce('connection_issues', {
      vehicle_id: vehicle.id,
      // The moment it was queued tells a repeated report from a new one.
      queued_at: String(queuedAt ?? now().getTime()),
      record: JSON.stringify(issue),
    })
    return reply.code(added ? 201 : 200).send({data: null})
  })
}
