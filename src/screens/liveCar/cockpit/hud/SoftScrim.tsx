import {View} from 'react-native'
import {Vignette} from '../weather/Vignette'

/** A soft ground behind the lines that it shares its parent with, so that they can be read over a map. */
export const SoftScrim = ({color}: {color: string}) => (
  <View
    aria-hidden
    style={{
      position: 'absolute',
      left: -44,
      right: -44,
      top: -12,
      bottom: -12,
      pointerEvents: 'none',
    }}
  >
    <Vignette color={color} opacity={0.8} further={0.64} />
  </View>
)
