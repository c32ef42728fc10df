import {Children, createContext, type ReactNode, useCallback, useContext, useState} from 'react'
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native'
import {useLetterSize} from '@/platform/letters'
import {space} from '../look'

type LabelHeights = {highest: number; report(id: string, height: number): void}

const LabelHeightsContext = createContext<LabelHeights | undefined>(undefined)

/** The least width of a field: two fill the narrowest phone. In large letters each has its own line. */
const NARROWEST = 130

/** Fields side by side. When one label takes two lines, the boxes still stand on one. */
export function FieldRow({children}: {children: ReactNode}) {
  const width = {flexBasis: NARROWEST * useLetterSize()}
  const [heights, setHeights] = useState<Record<string, number>>({})
  const report = useCallback(
    (id: string, height: number) => setHeights(known => ({...known, [id]: height})),
    [],
  )
  return (
    <LabelHeightsContext value={{highest: Math.max(0, ...Object.values(heights)), report}}>
      <View style={styles.row}>
        {Children.map(
          children,
          field => field && <View style={[styles.field, width]}>{field}</View>,
        )}
      </View>
    </LabelHeightsContext>
  )
}

/** For the label of a field that may stand in a row. */
export function useLabelHeight(id: string) {
  const row = useContext(LabelHeightsContext)
  return {
    minHeight: row?.highest,
    onLayout:
      row && ((event: LayoutChangeEvent) => row.report(id, event.nativeEvent.layout.height)),
  }
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: space.m},
  field: {flexGrow: 1, flexShrink: 1},
})
