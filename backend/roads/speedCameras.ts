import {metresBetween, type Point, STREETS} from '@/platform/simulated/drive'
import type {Store} from '../store/store'

type Camera = {lat: number; lng: number}

const NEARBY_METRES = 5000
/** A camera reported this close to a known one is the same. */
const SAME_METRES = 50

/** Cameras on the simulated drives: the street, and which of its points. */
const known: [street: string, corner: number][] = [
  ['Trần Hưng Đạo', 1],
  ['Trần Hưng Đạo', 3],
  ['Võ Văn Kiệt', 3],
  ['Tôn Đức Thắng', 1],
  ['Lê Duẩn', 1],
  ['Lê Lợi', 1],
]

const onTheDrives = known.map(([name, corner]): Camera => {
  const point = STREETS.find(street => street.name === name)?.points[corner]
  if (!point) throw new Error(`${name} has no corner ${corner}`)
  return {lat: point[0], lng: point[1]}
})

const pointOf = ({lat, lng}: Camera): Point => [lat, lng]

/** The cameras near a place, those on the simulated drives and reported ones. */
export function camerasAround(store: Store, place: Camera, metres = NEARBY_METRES): Camera[] {
  const reported = store.all<Camera>('select lat, lng from speed_cameras order by id')
  return [...onTheDrives, ...reported].filter(
    camera => metresBetween(pointOf(place), pointOf(camera)) <= metres,
  )
}

/** Stores a reported camera, and answers with it or with the known one beside it. */
export function reportCamera(store: Store, {lat, lng}: Camera): Camera {
  const [same] = camerasAround(store, {lat, lng}, SAME_METRES)
  if (!same) store.insert('speed_cameras', {lat, lng})
  return same ?? {lat, lng}
}
