import {useWindowDimensions} from 'react-native'

/** A phone on its side: what stands below each other elsewhere has to stand side by side. */
export function useIsLow(): boolean {
  const {width, height} = useWindowDimensions()
  return height < 500 && width > height
}
