import {StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {DropDown} from '@/components/choices/DropDown'
import {Chevron} from '@/components/icons/Chevron'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Props = {years: readonly number[]; selected: number; onSelect(year: number): void}

export function YearDropdown({years, selected, onSelect}: Props) {
  const t = useT()
  const {surface, border} = useColors()
  const label = t('reports.period_year')
  return (
    <DropDown
      label={label}
      choices={years.map(id => ({id}))}
      selectedId={selected}
      onSelect={onSelect}
      renderChoice={({id}, isSelected) => <Year year={id} isSelected={isSelected} />}
      style={styles.list}
    >
      {opener => (
        <Touch label={`${label}: ${selected}`} {...opener}>
          <Ground color={surface} style={[styles.button, {borderColor: border}]}>
            <Text bold kind="small">
              {selected}
            </Text>
            <Chevron expanded={false} />
          </Ground>
        </Touch>
      )}
    </DropDown>
  )
}

function Year({year, isSelected}: {year: number; isSelected: boolean}) {
  const primary = useTone('primary')
  return (
    <>
      <Text bold={isSelected} tone={isSelected ? 'primary' : 'plain'} style={styles.year}>
        {year}
      </Text>
      {isSelected && <Icon name="check" size={14} color={primary} />}
    </>
  )
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: space.m,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: radius.control,
  },
  list: {maxWidth: 180, maxHeight: '60%'},
  year: {flex: 1},
})
