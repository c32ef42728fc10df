import type {ViewProps} from 'react-native'
import {Live} from '../aloud/Live'
import {GroundColor} from '../ink'

type Props = ViewProps & {
  /** Opaque: a shade over something else is mixed with `tintOn`. */
  color: string
}

/** An area in a colour of its own. Every text inside chooses shades that can be read on it. */
export const Ground = ({color, style, ...props}: Props) => (
  <GroundColor value={color}>
    <Live style={[{backgroundColor: color}, style]} {...props} />
  </GroundColor>
)
