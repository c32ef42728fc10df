import type {GpsRoutePoint} from '@/api/trips'
import {escapeXml} from '@/data/escapeXml'

type TrackPoint = Pick<GpsRoutePoint, 'lat' | 'lng' | 'ts'>
export type Track = {points: readonly TrackPoint[]; name: string}

/** A GPX 1.1 file with one track. */
export const buildGpxString = (points: readonly TrackPoint[], name: string): string =>
  buildFile([buildTrkElement(points, name)])

/** A GPX 1.1 file with several tracks; those without points are left out. */
export const buildMultiTrackGpxString = (tracks: readonly Track[], documentName: string): string =>
  buildFile([
    `  <metadata><name>${escapeXml(documentName)}</name></metadata>`,
    ...tracks
      .filter(({points}) => points.length)
      .map(({points, name}) => buildTrkElement(points, name)),
  ])

const buildFile = (content: string[]): string =>
  [
    '<?xml version="1.0" encoding="UTF-8"?>',
    '<gpx version="1.1" creator="Tarquel" xmlns="http://www.topografix.com/GPX/1/1">',
    ...content,
    '</gpx>',
    '',
  ].join('\n')

const buildTrkElement = (points: readonly TrackPoint[], name: string): string =>
  [
    '  <trk>',
    `    <name>${escapeXml(name)}</name>`,
    '    <trkseg>',
    points.map(buildPoint).join('\n'),
    '    </trkseg>',
    '  </trk>',
  ].join('\n')

/** Throws for a missing time: null would become 1970. */
const buildPoint = ({lat, lng, ts}: TrackPoint): string =>
  `      <trkpt lat="${lat}" lon="${lng}"><time>${new Date(ts ?? Number.NaN).toISOString()}</time></trkpt>`
