import {StyleSheet} from 'react-native'
import {Card} from '@/components/cards/Card'
import {Icon, type IconName} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'

type Props = {
  icon: IconName
  iconColor?: string
  title: string
  text: string
  textColor?: string
  onPress?(): void
}

export function Tile({icon, iconColor, title, text, textColor, onPress}: Props) {
  const {primary} = useColors()
  const ownColor = useTone('plain', iconColor)
  const flexBasis = 140 * useLetterSize()
  return (
    <Card onPress={onPress} style={[styles.tile, {flexBasis}]}>
      <Icon name={icon} size={18} color={iconColor ? ownColor : primary} />
      <Text kind="strong">{title}</Text>
      <Text kind="small" tone="quiet" color={textColor} bold={!!textColor}>
        {text}
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  // Two beside each other where they fit; a last one alone takes the row.
  tile: {flexGrow: 1, gap: 6, padding: space.m},
})
