import {memo, type ReactNode, useCallback, useMemo, useRef, useState} from 'react'
import {FlatList, Modal, Pressable, StyleSheet, Text, type TextInput, View} from 'react-native'
import {SafeAreaView} from 'react-native-safe-area-context'
import {useT} from '@/i18n'
import {useCloseWhenCovered} from '@/navigation/useCloseWhenCovered'
import {useColors} from '@/stores/theme'
import {Input} from './form/Input'
import {IconButton} from './IconButton'
import {formWide, space, type} from './look'
import {normalizeSearch} from './text/search'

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
  const colors = useColors()
  const t = useT()
  const search = useRef<TextInput>(null)
  const [query, setQuery] = useState('')
  useCloseWhenCovered(visible, onClose)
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
      animationType="slide"
      onRequestClose={onClose}
      // Before the window is there, the focus wouldn't bring up the keyboard.
      onShow={() => search.current?.focus()}
    >
      <SafeAreaView style={[styles.fill, {backgroundColor: colors.background}]}>
        <View style={styles.bar}>
          <IconButton
            icon="arrow-left"
            label={t('common.back')}
            color={colors.text}
            onPress={onClose}
          />
          <Text role="heading" style={[styles.title, {color: colors.text}]}>
            {title}
          </Text>
        </View>
        <Input
          ref={search}
          aria-label={t('add_vehicle.search_placeholder')}
          placeholder={t('add_vehicle.search_placeholder')}
          value={query}
          onChangeText={setQuery}
          autoCorrect={false}
          style={styles.search}
        />
        <FlatList
          data={found}
          keyExtractor={({id}) => String(id)}
          keyboardShouldPersistTaps="handled"
          windowSize={5}
          renderItem={({item}) => <Row item={item} onPress={select} />}
          ListEmptyComponent={
            <Text style={[styles.nothing, {color: colors.textSecondary}]}>
              {t('add_vehicle.not_found')}
            </Text>
          }
        />
      </SafeAreaView>
    </Modal>
  )
}

type RowProps<Item> = {item: Item; onPress(item: Item): void}

/** Remembered, since the list draws all its rows again for each few that it adds. */
const Row = memo(function Row<Item extends PickerItem>({item, onPress}: RowProps<Item>) {
  const colors = useColors()
  return (
    <Pressable
      role="button"
      onPress={() => onPress(item)}
      style={({pressed}) => [
        styles.row,
        {borderBottomColor: colors.border},
        pressed && {backgroundColor: colors.surface},
      ]}
    >
      <Text style={[type.body, {color: colors.text}]}>{item.name}</Text>
    </Pressable>
  )
}) as <Item extends PickerItem>(props: RowProps<Item>) => ReactNode

const styles = StyleSheet.create({
  fill: {flex: 1},
  bar: {...formWide, flexDirection: 'row', alignItems: 'center', padding: space.xs},
  title: {...type.heading, flex: 1, paddingRight: space.l},
  search: {
    ...formWide,
    width: 'auto',
    alignSelf: 'stretch',
    marginHorizontal: space.l,
    marginBottom: space.s,
  },
  row: {
    ...formWide,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: space.l,
    paddingVertical: space.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  nothing: {...type.body, padding: space.xl, textAlign: 'center'},
})
