import {useEffect, useImperativeHandle} from 'react'
import type {VectorMapProps} from '@/platform/vectorMap/types'

/** The last props of the map on the screen. A test calls their handlers, as taps and moves would. */
export const recordedMap: {props?: VectorMapProps} = {}

/** Stands in for the map, which jsdom can't draw. */
export function VectorMap({ref, ...props}: VectorMapProps) {
  useImperativeHandle(ref, () => ({move() {}, features: async () => []}))
  useEffect(() => {
    recordedMap.props = props
  })
  return <div data-testid="map" />
}
