import {useState} from 'react'
import type {ViewProps} from 'react-native'
import type {Area} from '@/screens/liveCar/cockpit/sizes'

/** The size of a view, once it is laid out. Changes of less than a point don't count. */
export function useArea(): [Area | undefined, NonNullable<ViewProps['onLayout']>] {
  const [area, setArea] = useState<Area>()
  return [
    area,
    ({nativeEvent: {layout}}) => {
      const {width, height} = layout
      const isOther =
        !area || Math.abs(width - area.width) >= 1 || Math.abs(height - area.height) >= 1
      if (isOther) setArea({width, height})
    },
  ]
}
