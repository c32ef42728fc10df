import {memo, type ReactNode, useCallback, useMemo, useRef, useState} from 'react'
import {FlatList, Modal, StyleSheet, type TextInput, View} from 'react-native'
import {normalizeSearch} from '@/data/search'
import {useT} from '@/i18n'
import {useCloseWhenCovered} from '@/navigation/useCloseWhenCovered'
import {useColors} from '@/stores/theme'
import {LiveRegion} from '../aloud/LiveRegion'
import {TapShield, useTapShield} from '../dialogs/TapShield'
import {SearchInput} from '../form/SearchInput'
import {formWide, space} from '../look'
import {useWindowInsets} from '../page/RoomBelow'
import {TopBar} from '../page/TopBar'
import {Text} from '../Text'
import {Touch} from '../Touch'

export type PickerItem = {id: unknown; name: string}

type Props<Item extends PickerItem> = {
  visible: boolean
  title: string
  items: readonly Item[]
  /** The caller hides the picker. */
  onSelect(item: Item): void
  onClose(): void
}

/** A long list on the whole screen, with a search that doesn't mind accents. */
export function PickerModal<Item extends PickerItem>(props: Props<Item>) {
  const {visible, title, items, onSelect, onClose} = props
  const {background} = useColors()
  const {bottom} = useWindowInsets()
  const t = useT()
  const search = useRef<TextInput>(null)
  const [query, setQuery] = useState('')
  useCloseWhenCovered(visible, onClose)
  useTapShield(visible)
  const found = useMemo(() => {
    const wanted = normalizeSearch(query)
    return wanted ? items.filter(({name}) => normalizeSearch(name).includes(wanted)) : items
  }, [items, query])
  const select = useCallback(
    (item: Item) => {
      onSelect(item)
      setQuery('')
    },
    [onSelect],
  )

  return (
    <Modal
      visible={visible}
      statusBarTranslucent
      animationType="slide"
      onRequestClose={onClose}
      // Before the window is there, the focus wouldn't bring up the keyboard.
      onShow={() => search.current?.focus()}
    >
      <View style={[styles.fill, {backgroundColor: background}]}>
        <TopBar title={title} onBack={onClose} />
        <SearchInput
          ref={search}
          placeholder={t('add_vehicle.search_placeholder')}
          value={query}
          onChangeText={setQuery}
          style={styles.search}
        />
        <FlatList
          data={found}
          keyExtractor={({id}) => String(id)}
          keyboardShouldPersistTaps="handled"
          windowSize={5}
          contentContainerStyle={{paddingBottom: bottom}}
          renderItem={({item}) => <Row item={item} onPress={select} />}
          ListEmptyComponent={
            <Text tone="quiet" style={styles.nothing}>
              {t('add_vehicle.not_found')}
            </Text>
          }
        />
        <LiveRegion />
        <TapShield />
      </View>
    </Modal>
  )
}

type RowProps<Item> = {item: Item; onPress(item: Item): void}

/** Remembered, since the list draws all its rows again for each few that it adds. */
const Row = memo(function Row<Item extends PickerItem>({item, onPress}: RowProps<Item>) {
  const {border} = useColors()
  return (
    <Touch onPress={() => onPress(item)} style={[styles.row, {borderBottomColor: border}]}>
      <Text>{item.name}</Text>
    </Touch>
  )
}) as <Item extends PickerItem>(props: RowProps<Item>) => ReactNode

const styles = StyleSheet.create({
  fill: {flex: 1},
  search: {
    ...formWide,
    width: 'auto',
    alignSelf: 'stretch',
    margin: space.l,
    marginBottom: space.s,
  },
  row: {
    ...formWide,
    minHeight: 48,
    paddingHorizontal: space.l,
    paddingVertical: space.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  nothing: {padding: space.xl, textAlign: 'center'},
})
