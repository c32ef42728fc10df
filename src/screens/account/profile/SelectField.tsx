import {useMemo, useState} from 'react'
import {FlatList, StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import {Overlay} from '@/components/dialogs/Overlay'
import {Labelled} from '@/components/form/Labelled'
import {SearchInput} from '@/components/form/SearchInput'
import {TapField} from '@/components/form/TapField'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {CONTENT_WIDTH, radius, space} from '@/components/look'
import {ErrorView} from '@/components/states/ErrorView'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {normalizeSearch} from '@/data/search'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

type Option = {code: string; name: string}

type Props = {
  label: string
  /** The server's name for the field. */
  name: string
  value: string
  options: readonly Option[]
  /** Where the options come from, to tell none from those that couldn't be loaded. */
  source: {isLoading: boolean; isError: boolean; refetch(): unknown}
  onSelect(option: Option): void
  disabled?: boolean
}

/** One out of a list that can be searched without accents. */
export function SelectField({label, name, disabled, onSelect, ...list}: Props) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Labelled label={label} name={name}>
      <TapField
        text={list.value}
        placeholder={label}
        disabled={disabled}
        onPress={() => setIsOpen(true)}
        style={disabled && styles.disabled}
      />
      {isOpen && (
        <Options
          {...list}
          title={label}
          onClose={() => setIsOpen(false)}
          onSelect={option => {
            setIsOpen(false)
            onSelect(option)
          }}
        />
      )}
    </Labelled>
  )
}

type OptionsProps = Pick<Props, 'value' | 'options' | 'source' | 'onSelect'> & {
  title: string
  onClose(): void
}

function Options({title, value, options, source, onSelect, onClose}: OptionsProps) {
  const t = useT()
  const {surface} = useColors()
  const [query, setQuery] = useState('')
  const found = useMemo(() => {
    const wanted = normalizeSearch(query)
    return options.filter(option => normalizeSearch(option.name).includes(wanted))
  }, [options, query])
  const isComplete = !source.isLoading && !source.isError
  return (
    <Overlay visible onClose={onClose} onTapBeside={onClose} style={styles.screen}>
      <Ground role="dialog" aria-label={title} color={surface} style={styles.box}>
        <SearchInput
          autoFocus
          placeholder={t('common.search')}
          value={query}
          onChangeText={setQuery}
          style={styles.search}
        />
        <FlatList
          data={found}
          keyExtractor={({code}) => code}
          keyboardShouldPersistTaps="handled"
          style={styles.list}
          renderItem={({item}) => (
            <Row name={item.name} isChosen={item.name === value} onPress={() => onSelect(item)} />
          )}
          ListEmptyComponent={
            isComplete ? (
              <Text tone="quiet" style={styles.nothing}>
                {t('common.no_data')}
              </Text>
            ) : null
          }
          ListFooterComponent={
            source.isError ? (
              <ErrorView onRetry={source.refetch} />
            ) : source.isLoading ? (
              <Spinner style={styles.nothing} />
            ) : null
          }
        />
      </Ground>
    </Overlay>
  )
}

function Row({name, isChosen, onPress}: {name: string; isChosen: boolean; onPress(): void}) {
  const {border} = useColors()
  const primary = useTone('primary')
  return (
    <Touch
      aria-selected={isChosen}
      onPress={onPress}
      style={[styles.row, {borderBottomColor: border}]}
    >
      <Text bold={isChosen} tone={isChosen ? 'primary' : 'plain'} style={styles.name}>
        {name}
      </Text>
      {isChosen && <Icon name="check" size={14} color={primary} />}
    </Touch>
  )
}

const styles = StyleSheet.create({
  disabled: {opacity: 0.5},
  screen: {alignItems: 'center', justifyContent: 'center', padding: space.l},
  box: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    maxHeight: '75%',
    paddingTop: space.l,
    borderRadius: radius.l,
    overflow: 'hidden',
  },
  search: {marginHorizontal: space.l, marginBottom: space.s},
  list: {flexGrow: 0, flexShrink: 1},
  row: {
    minHeight: 48,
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
