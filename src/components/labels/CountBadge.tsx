import {StyleSheet} from 'react-native'
import {useColors} from '@/stores/theme'
import {Ground} from '../cards/Ground'
import {readableOn} from '../ink'
import {radius} from '../look'
import {Text} from '../Text'

const WHITE = '#ffffff'

/** How much there is to see, on the corner of the icon that leads to it. */
export function CountBadge({count}: {count: number | string}) {
  const {error, surface} = useColors()
  return (
    <Ground color={readableOn(WHITE, error)} style={[styles.badge, {borderColor: surface}]}>
      <Text bold kind="tiny" color={WHITE} maxFontSizeMultiplier={1.2}>
        {count}
      </Text>
    </Ground>
  )
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 2,
    right: 0,
    minWidth: 19,
    height: 19,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.round,
  },
})
