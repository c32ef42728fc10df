import {useNavigation} from '@react-navigation/native'
import {useLayoutEffect, useRef} from 'react'
import {StyleSheet} from 'react-native'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Icon, type IconName} from '../icons/Icon'
import {CountBadge} from '../labels/CountBadge'
import {Touch} from '../Touch'

type Props = {
  icon: IconName
  labelKey: TextKey
  onPress(): void
  color?: string
  /** Stands in a badge over the icon; 0 shows none. */
  count?: number
}

/** An icon at the right end of a screen's header. */
export function HeaderButton({icon, labelKey, onPress, color, count = 0}: Props) {
  const {primary} = useColors()
  const t = useT()
  return (
    <Touch
      label={count ? `${t(labelKey)} (${count})` : t(labelKey)}
      onPress={onPress}
      style={styles.button}
    >
      <Icon name={icon} size={18} color={color ?? primary} />
      {count > 0 && <CountBadge count={count} />}
    </Touch>
  )
}

/** Puts the button at the right end of the standard header of this screen; null puts none there. */
export function useHeaderButton(button: Props | null): void {
  const navigation = useNavigation()
  const {icon, labelKey, color, count} = button ?? {}
  const press = useRef(button?.onPress)
  useLayoutEffect(() => {
    press.current = button?.onPress
  })
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight:
        icon && labelKey
          ? () => (
              <HeaderButton {...{icon, labelKey, color, count}} onPress={() => press.current?.()} />
            )
          : undefined,
    })
  }, [navigation, icon, labelKey, color, count])
}

const styles = StyleSheet.create({button: {marginRight: 6, alignItems: 'center'}})
