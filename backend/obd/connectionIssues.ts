import type {Backend} from '../backend'
import {anything, id, record} from '../http/schema'
import {ownVehicle} from '../vehicles/queries'

export function connectionIssueRoutes({api, store}: Backend) {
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
    const {vehicle_id, ...issue} = request.body
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    // A report carries no key, so the same content counts as the same report.
    const values = {vehicle_id: vehicle.id, record: JSON.stringify(issue)}
    const added = store.insertOnce('connection_issues', values)
    return reply.code(added ? 201 : 200).send({data: null})
  })
}
