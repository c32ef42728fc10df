import {memo} from 'react'
import {StyleSheet} from 'react-native'
import {Chevron} from '@/components/icons/Chevron'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'

type Props = {monthStart: string; onPress(monthStart: string): void}

/** Stands over the refuels of a month and leads to them alone. */
export const MonthTitle = memo(({monthStart, onPress}: Props) => {
  const t = useT()
  const [year, month] = monthStart.split('-')
  return (
    <Touch onPress={() => onPress(monthStart)} style={styles.row}>
      <Text bold>{t('refuels.month_section', {m: Number(month), y: year ?? ''})}</Text>
      <Chevron />
    </Touch>
  )
})

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.s,
    marginBottom: -8,
  },
})
