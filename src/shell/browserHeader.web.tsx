import type {NativeStackNavigationOptions} from '@react-navigation/native-stack'
import {type BarColors, TopBar} from '@/components/page/TopBar'

/**
 * In a browser the navigator's own header speaks English, has a back button too small for a thumb, and
 * keeps its size when the letters grow.
 */
export const browserHeader = (colors: BarColors): NativeStackNavigationOptions => ({
  header: ({options, back}) => (
    <TopBar title={options.title ?? ''} isFirst={!back} colors={colors}>
      {options.headerRight?.({canGoBack: !!back})}
    </TopBar>
  ),
})
