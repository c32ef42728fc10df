import {useMemo, useState} from 'react'
import {FlatList, StyleSheet} from 'react-native'
import {toggled} from '@/components/choices/Chip'
import {Sheet} from '@/components/dialogs/Sheet'
import {SearchInput} from '@/components/form/SearchInput'
import {Icon} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useLang, useT} from '@/i18n'
import {type CountryOption, countryName, currencyLabel, filterCountries} from '@/region'
import {useColors} from '@/stores/theme'
import {Flag} from './Flag'

type ListProps = {
  value: string
  onChange(code: string): void
  onClose(): void
  picker: readonly CountryOption[]
  currencySymbols: Readonly<Record<string, string>>
}

export function CountrySheet({visible, ...list}: ListProps & {visible: boolean}) {
  const t = useT()
  return (
    <Sheet tall visible={visible} title={t('vehicle_country.label')} onClose={list.onClose}>
      {visible && <CountryList {...list} />}
    </Sheet>
  )
}

/** Mounted anew at each opening, so that the last search is gone. */
function CountryList({value, onChange, onClose, picker, currencySymbols}: ListProps) {
  const t = useT()
  const lang = useLang()
  const [search, setSearch] = useState('')
  const found = useMemo(() => filterCountries(picker, search, lang), [picker, search, lang])
  return (
    <>
      <SearchInput
        placeholder={t('vehicle_country.search_placeholder')}
        value={search}
        onChangeText={setSearch}
        autoCapitalize="none"
        style={styles.search}
      />
      <FlatList
        data={found}
        initialNumToRender={20}
        keyExtractor={({code}) => code}
        keyboardShouldPersistTaps="handled"
        renderItem={({item}) => (
          <CountryRow
            code={item.code}
            name={countryName(item, lang)}
            currency={currencyLabel(item.currency, currencySymbols)}
            selected={item.code === value}
            onPress={() => {
              onChange(item.code)
              onClose()
            }}
          />
        )}
        ListEmptyComponent={
          <Text tone="quiet" style={styles.nothing}>
            {t('vehicle_country.no_results')}
          </Text>
        }
      />
    </>
  )
}

type RowProps = {
  code: string
  name: string
  currency: string
  selected: boolean
  onPress(): void
}

function CountryRow({code, name, currency, selected, onPress}: RowProps) {
  const {border, primary} = useColors()
  return (
    <Touch
      {...toggled(selected)}
      onPress={onPress}
      style={[styles.row, {borderBottomColor: border}]}
    >
      <Flag code={code} />
      <Text bold={selected} tone={selected ? 'primary' : 'plain'} style={styles.name}>
        {name}
      </Text>
      <Text kind="small" tone="quiet">
        {currency}
      </Text>
      {selected && <Icon name="check" size={14} color={primary} />}
    </Touch>
  )
}

const styles = StyleSheet.create({
  search: {marginHorizontal: space.l, marginVertical: space.s},
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    paddingVertical: space.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: {flex: 1},
  nothing: {padding: space.xl, textAlign: 'center'},
})
