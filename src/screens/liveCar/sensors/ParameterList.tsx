import type {ReactElement} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {contentWide, space} from '@/components/look'
import {ParameterRow} from './ParameterRow'
import type {Parameter} from './parameters'
import type {ReadingStore} from './useReadings'

type Props = {
  parameters: readonly Parameter[]
  readings: ReadingStore
  /** Null: every value may come. */
  supported: ReadonlySet<string> | null
  header?: ReactElement
}

/** A row each, all of them drawn: that scrolls better than rows that come and go. */
export function ParameterList({parameters, readings, supported, header}: Props) {
  const {bottom} = useSafeAreaInsets()
  return (
    <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
      {header}
      {parameters.map((parameter, place) => (
        <ParameterRow
          key={place}
          parameter={parameter}
          readings={readings}
          isSupported={supported?.has(parameter.pid) ?? true}
        />
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({column: {...contentWide, padding: space.l}})
