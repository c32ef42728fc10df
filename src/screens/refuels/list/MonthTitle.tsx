import {memo} from 'react'
import {Pressable, StyleSheet, Text} from 'react-native'
import {Icon} from '@/components/Icon'
import {space, TOUCH, type} from '@/components/look'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {monthStart: string; onPress(monthStart: string): void}

/** Stands over the refuels of a month and leads to them alone. */
export const MonthTitle = memo(({monthStart, onPress}: Props) => {
  const t = useT()
  const {text, textSecondary} = useColors()
  const [year, month] = monthStart.split('-')
  return (
    <Pressable
      role="button"
      onPress={() => onPress(monthStart)}
      style={({pressed}) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={[styles.title, {color: text}]}>
        {t('refuels.month_section', {m: Number(month), y: year ?? ''})}
      </Text>
      <Icon name="chevron-right" size={11} color={textSecondary} />
    </Pressable>
  )
})

const styles = StyleSheet.create({
  row: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    marginBottom: -8,
  },
  pressed: {opacity: 0.6},
  title: {...type.strong, fontWeight: '700'},
})
