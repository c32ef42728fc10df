import {useId} from 'react'
import {Circle, RadialGradient, Stop} from 'react-native-svg'

/** A soft ground behind a gauge that lies on a map. Drawn in the gauge's hundred units. */
export function Halo({color}: {color: string}) {
  const id = useId()
  return (
    <>
      <RadialGradient id={id}>
        <Stop offset={0} stopColor={color} stopOpacity={0.92} />
        <Stop offset={0.72} stopColor={color} stopOpacity={0.7} />
        <Stop offset={1} stopColor={color} stopOpacity={0} />
      </RadialGradient>
      <Circle cx={50} cy={50} r={50} fill={`url(#${id})`} />
    </>
  )
}
