import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {type GeocodeResult, geocodeApi} from '@/api/geocode'
import {TextField} from '@/components/form/TextField'
import {Icon} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {askLater} from './askLater'

const SHORTEST = 3
const SEARCH_AFTER_MS = 450

type Search = GeocodeResult[] | 'running' | 'failed' | null

/** Finds a place by its address, for whoever isn't there or sees no map. */
export function AddressSearch({onChoose}: {onChoose(result: GeocodeResult): void}) {
  const t = useT()
  const [text, setText] = useState('')
  const search = useSearch(text.trim())
  return (
    <View>
      <TextField
        label={t('saved_places.search_fallback_label')}
        placeholder={t('saved_places.address_placeholder')}
        autoCorrect={false}
        value={text}
        onChangeText={setText}
      />
      {search === 'running' && <Spinner style={styles.waiting} />}
      {search === 'failed' && (
        <NoteLine warning icon="exclamation-circle" text={t('common.error_load')} />
      )}
      {Array.isArray(search) &&
        search.map((result, place) => (
          <Result
            key={place}
            result={result}
            onPress={() => {
              setText('')
              onChoose(result)
            }}
          />
        ))}
    </View>
  )
}

function useSearch(wanted: string): Search {
  const [search, setSearch] = useState<Search>(null)
  useEffect(() => {
    if (wanted.length < SHORTEST) return setSearch(null)
    setSearch('running')
    return askLater(
      SEARCH_AFTER_MS,
      () => geocodeApi.search(wanted),
      answer => setSearch(answer ? (answer.data.data ?? []) : 'failed'),
    )
  }, [wanted])
  return search
}

function Result({result, onPress}: {result: GeocodeResult; onPress(): void}) {
  const {border, textSecondary} = useColors()
  return (
    <Touch onPress={onPress} style={[styles.result, {borderBottomColor: border}]}>
      <Icon name="map-marker-alt" size={14} color={textSecondary} />
      <Text numberOfLines={2} style={styles.address}>
        {result.display_name}
      </Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  waiting: {marginTop: space.m},
  result: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.s,
    paddingVertical: space.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  address: {flex: 1},
})
