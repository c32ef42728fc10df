import {Image, StyleSheet} from 'react-native'
import {Ground} from '../cards/Ground'
import {Text} from '../Text'

type Props = {
  user: {name?: string | null; avatar?: string | null}
  size: number
  ring?: string
  color?: string
}

/** Somebody's picture, or the first letter of the name. */
export function Avatar({user: {name, avatar}, size, ring, color = '#475569'}: Props) {
  const look = {
    width: size,
    height: size,
    borderRadius: size / 2,
    ...(ring && {borderWidth: 3, borderColor: ring}),
  }
  if (avatar) return <Image source={{uri: avatar}} style={look} aria-hidden />
  return (
    <Ground color={color} style={[styles.disc, look]} aria-hidden>
      <Text bold kind={size > 50 ? 'title' : 'strong'} color="#ffffff" maxFontSizeMultiplier={1.2}>
        {name?.trim()[0]?.toUpperCase() ?? '?'}
      </Text>
    </Ground>
  )
}

const styles = StyleSheet.create({disc: {alignItems: 'center', justifyContent: 'center'}})
