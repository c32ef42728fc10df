import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useColors} from '@/stores/theme'
import {Icon} from '../icons/Icon'
import {Input, type InputProps} from './Input'

type Props = Omit<InputProps, 'style'> & {placeholder: string; style?: StyleProp<ViewStyle>}

/** Narrows a list down to what fits the typed words. */
export function SearchInput({style, ...props}: Props) {
  const {textSecondary} = useColors()
  return (
    <View style={style}>
      <Input
        aria-label={props.placeholder}
        autoCorrect={false}
        returnKeyType="search"
        {...props}
        style={styles.input}
      />
      <View style={styles.magnifier}>
        <Icon name="search" size={15} color={textSecondary} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  input: {paddingLeft: 40},
  magnifier: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 14,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
})
