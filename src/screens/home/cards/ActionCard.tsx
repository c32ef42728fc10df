import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {GradientCard} from '@/components/cards/GradientCard'
import {Icon, type IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {radius, space, tint} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'

type Link = {icon: IconName; label: string; onPress(): void}

type Props = {
  shade: readonly [from: string, to: string]
  /** The colour of the letters, and of the icon unless it has its own. */
  ink: string
  icon: IconName
  iconColor?: string
  title: string
  subtitle: string
  onPress(): void
  /** A second way, below the first. */
  link?: Link
  style?: StyleProp<ViewStyle>
}

/** A card that leads to one of the two things that users do most often. */
export function ActionCard(props: Props) {
  const {shade, ink, icon, iconColor = ink, title, subtitle, onPress, link, style} = props
  return (
    <GradientCard shade={shade} style={style}>
      <Touch onPress={onPress} style={styles.main}>
        <View style={[styles.mark, {backgroundColor: tint(iconColor, 0.16)}]}>
          <Icon name={icon} size={14} color={iconColor} />
        </View>
        <View>
          <Text kind="heading" color={ink}>
            {title}
          </Text>
          <Text kind="small" color={ink}>
            {subtitle}
          </Text>
        </View>
      </Touch>
      {link && (
        <Touch onPress={link.onPress} style={[styles.link, {borderTopColor: tint(ink, 0.18)}]}>
          <IconText kind="caption" color={ink} icon={link.icon}>
            {link.label}
          </IconText>
        </Touch>
      )}
    </GradientCard>
  )
}

const styles = StyleSheet.create({
  main: {
    flexGrow: 1,
    justifyContent: 'flex-start',
    gap: space.s,
    padding: space.m,
  },
  mark: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  link: {marginHorizontal: space.m, paddingVertical: space.xs, borderTopWidth: 1},
})
