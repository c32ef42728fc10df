import {useEffect, useState} from 'react'
import {MAP_STYLE_URL} from '@/api/client/addresses'
import {mapsApi} from '@/api/maps'
import type {MapStyle} from '@/platform/vectorMap/types'
import {LIVE_MAP_PALETTES, type LiveMapMode} from './palettes'

type Layer = MapStyle['layers'][number]

const STREET_NAME = ['coalesce', ['get', 'name:vi'], ['get', 'name']]

const styles = new Map<LiveMapMode, Promise<MapStyle | string>>()

/** The map's style in the cockpit's colours. The address of the plain style when it can't be had. */
export function loadLiveMapStyle(mode: LiveMapMode = 'dark'): Promise<MapStyle | string> {
  const known = styles.get(mode)
  if (known) return known
  const loading = mapsApi
    .style()
    .then(style => restyle(style, mode))
    .catch(() => {
      styles.delete(mode)
      return MAP_STYLE_URL
    })
  styles.set(mode, loading)
  return loading
}

/** While another mode's style is on its way, the old one stays. */
export function useLiveMapStyle(mode: LiveMapMode): MapStyle | string | undefined {
  const [style, setStyle] = useState<MapStyle | string>()
  useEffect(() => {
    let isCurrent = true
    loadLiveMapStyle(mode).then(loaded => isCurrent && setStyle(loaded))
    return () => {
      isCurrent = false
    }
  }, [mode])
  return style
}

/** Colours land, roads and names anew, writes names as they are written, and raises the buildings. */
export function restyle(style: MapStyle, mode: LiveMapMode): MapStyle {
  const layers = style.layers.flatMap(layer =>
    layer.id === 'building' ? [repaint(layer, mode), raised(layer, mode)] : [repaint(layer, mode)],
  )
  return {...style, layers}
}

function repaint(layer: Layer, mode: LiveMapMode): Layer {
  const {layers, streetName, otherName, halo} = LIVE_MAP_PALETTES[mode]
  if (layer.type !== 'symbol') {
    return {...layer, paint: {...layer.paint, ...layers[layer.id]}} as Layer
  }
  const isStreet = /^(highway_name|road_)/.test(layer.id)
  const paint = {'text-color': isStreet ? streetName : otherName, 'text-halo-color': halo}
  const name = isStreet && layer.layout?.['text-field'] ? {'text-field': STREET_NAME} : {}
  return {
    ...layer,
    paint: {...layer.paint, ...paint},
    layout: {...layer.layout, 'text-transform': 'none', ...name},
  } as Layer
}

function raised(building: Layer, mode: LiveMapMode): Layer {
  const {building3d} = LIVE_MAP_PALETTES[mode]
  const {source, 'source-layer': sourceLayer} = building as Extract<Layer, {source: string}>
  return {
    id: 'building-3d',
    type: 'fill-extrusion',
    source,
    ...(sourceLayer && {'source-layer': sourceLayer}),
    minzoom: 14,
    paint: {
      'fill-extrusion-color': building3d.color,
      'fill-extrusion-height': ['get', 'render_height'],
      'fill-extrusion-base': ['get', 'render_min_height'],
      'fill-extrusion-opacity': building3d.opacity,
      'fill-extrusion-vertical-gradient': true,
    },
  }
}
