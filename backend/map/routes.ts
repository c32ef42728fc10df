import type {FastifyInstance} from 'fastify'
import {missing} from '../http/refusal'
import {waysBetween} from './driving'
import {darkStyle} from './style'
import {tileAt} from './tile'

type Params = {Params: Record<string, string>}

const DAY = 'public, max-age=86400'

/** Stands in for the public map servers: the style, driving routes and tiles, in their own form. */
export function mapRoutes(app: FastifyInstance) {
  let style: ReturnType<typeof darkStyle> | undefined
  app.get('/styles/dark', () => {
    style ??= darkStyle()
    return style
  })

  app.get<Params>('/route/v1/driving/:ends', ({params}, reply) => {
    const [from, to] = (params.ends ?? '').split(';').map(pointIn)
    if (!from || !to) return reply.code(400).send({code: 'InvalidQuery'})
    const ways = waysBetween(from, to)
    if (!ways.length) return reply.code(400).send({code: 'NoRoute'})
    const routes = ways.map(({points, ...way}) => ({
      ...way,
      geometry: {type: 'LineString', coordinates: points.map(([lat, lng]) => [lng, lat])},
    }))
    return {code: 'Ok', routes}
  })

  app.get<Params>('/tiles/:z/:x/:file', ({params: {z, x, file}}, reply) => {
    const [zoom = 0, column = 0, row = 0] = [z, x, file?.replace(/\.png$/, '')].map(Number)
    if (![zoom, column, row].every(Number.isInteger)) throw missing()
    // The address ends in ".png", but a browser draws a picture by its type.
    return reply
      .type('image/svg+xml')
      .header('cache-control', DAY)
      .send(tileAt(zoom, column, row))
  })
}

function pointIn(text: string): [lat: number, lng: number] | undefined {
  const [lng = Number.NaN, lat = Number.NaN] = text.split(',').map(Number)
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? [lat, lng] : undefined
}
