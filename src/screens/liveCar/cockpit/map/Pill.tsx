import {StyleSheet, View, type ViewProps} from 'react-native'
import {GroundColor} from '@/components/ink'
import type {LiveMapMode} from '@/components/map/palettes'
import {CONTROLS} from './mapColors'

/** The ground of whatever lies over the map. */
export function Pill({mode, style, ...props}: ViewProps & {mode: LiveMapMode}) {
  const {ground, fill, border} = CONTROLS[mode]
  return (
    <GroundColor value={ground}>
      <View style={[styles.pill, {backgroundColor: fill, borderColor: border}, style]} {...props} />
    </GroundColor>
  )
}

const styles = StyleSheet.create({
  pill: {borderWidth: 1, borderRadius: 22, overflow: 'hidden'},
})
