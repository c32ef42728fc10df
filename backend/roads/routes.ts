import type {FastifyInstance} from 'fastify'
import type {Backend} from '../backend'
import {missing} from '../http/refusal'
import {filled, latitude, longitude, number, record, text} from '../http/schema'
import {camerasAround, reportCamera} from './speedCameras'
import {isCell, tileOf} from './speedLimits'

const lat = latitude()
const lng = longitude()
const limit = () => number({exclusiveMinimum: 0, maximum: 300})

export function roadRoutes({api, store, now}: Backend) {
  const known = record({tiles: text()})
  api.get('/speed-limit/tiles', {schema: {querystring: known}}, request => {
    const asked = request.query.tiles.split(',').map(one => one.split(':'))
    const tiles = asked.flatMap(([cell = '', version]) => {
      if (!isCell(cell)) return []
      const tile = tileOf(cell)
      const url = `${request.protocol}://${request.host}/roads/${cell}`
      return String(tile.version) === version ? [] : {tile_key: cell, version: tile.version, url}
    })
    return {tiles}
  })

  const wrongLimit = record(
    {tile_key: filled(20), lat, lng, shown_maxspeed_kmh: limit()},
    {suggested_maxspeed_kmh: limit()},
  )
  api.post('/speed-limit/report', {schema: {body: wrongLimit}}, (request, reply) => {
    const report = {...request.body, reported_at: now().toISOString()}
    const id = store.insert('speed_limit_reports', report)
    return reply.code(201).send({data: {id, ...report}})
  })

  const around = record({lat, lon: lng})
  api.get('/speed-camera/nearby', {schema: {querystring: around}}, request => ({
    cameras: camerasAround(store, {lat: request.query.lat, lng: request.query.lon}),
  }))

  api.post('/speed-camera/report', {schema: {body: record({lat, lng})}}, (request, reply) =>
    reply.code(201).send({data: reportCamera(store, request.body)}),
  )
}

/** The app loads a tile of speed limits like a plain file, without a token. */
export function tileRoutes(app: FastifyInstance) {
  app.get<{Params: {cell: string}}>('/roads/:cell', request => {
    if (!isCell(request.params.cell)) throw missing()
    return tileOf(request.params.cell)
  })
}
