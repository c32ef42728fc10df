import {useTone} from '../ink'
import {Icon} from './Icon'

/** Stands at the end of what leads somewhere or, with `expanded`, of what opens and closes. */
export function Chevron({expanded}: {expanded?: boolean}) {
  const name = expanded === undefined ? 'right' : expanded ? 'up' : 'down'
  return <Icon name={`chevron-${name}`} size={12} color={useTone('quiet')} />
}
