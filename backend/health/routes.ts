import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {byId} from '../http/schema'
import {ownVehicle} from '../vehicles/queries'
import {conditionOf, countWarnings, scoreRecord} from './health'
import {healthScore} from './score'

export function healthRoutes({api, store, now}: Backend) {
  api.get('/vehicles/:id/health', {schema: {params: byId}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const condition = conditionOf(store, vehicle, now())
    const score = healthScore(condition)
    return {
      data: {
        ...(score && {score: scoreRecord(score, languageOf(request))}),
        organs: [],
        warn_count: countWarnings(condition),
      },
    }
  })
}
