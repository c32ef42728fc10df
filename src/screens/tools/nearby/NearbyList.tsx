import {isAxiosError} from 'axios'
import type {ReactElement} from 'react'
import {FlatList, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Live} from '@/components/aloud/Live'
import {Button} from '@/components/buttons/Button'
import {reasonOf} from '@/components/dialogs/dialogs'
import {contentWide, space} from '@/components/look'
import {EmptyView} from '@/components/states/EmptyView'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {links} from '@/platform/links'
import {isDenial, SwitchedOff} from './deviceLocation'

/** What a search says of itself, in the words for what it looks for. */
export type NearbyTexts = Record<
  | 'locating'
  | 'searching'
  | 'denied'
  | 'deniedHint'
  | 'failed'
  | 'failedHint'
  | 'empty'
  | 'emptyHint'
  | 'reload',
  TextKey
>

type Props<Place> = {
  texts: NearbyTexts
  /** False where there is no data for the country. */
  isSupported: boolean
  isLocating: boolean
  isSearching: boolean
  /** Why there is no answer. */
  error: Error | null
  onRetry(): void
  places: readonly Place[]
  header: ReactElement
  renderPlace(place: Place): ReactElement
}

/** The places around the phone, or what keeps them away and what to do about it. */
export function NearbyList<Place>(props: Props<Place>) {
  const {texts, isSupported, isLocating, isSearching, error, onRetry} = props
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {places, header, renderPlace} = props

  if (!isSupported) {
    return (
      <EmptyView
        icon="globe-asia"
        title={t('market.unsupported')}
        subtitle={t('market.unsupported_hint')}
      />
    )
  }
  if (isLocating) return <Waiting text={t(texts.locating)} />
  if (isSearching) return <Waiting text={t(texts.searching)} />
  if (isDenial(error)) {
    return (
      <EmptyView icon="map-marker-alt" title={t(texts.denied)} subtitle={t(texts.deniedHint)}>
        {!error.canAskAgain && (
          <Button label={t('gps_trips.open_settings')} onPress={() => links.openSettings('app')} />
        )}
        <Button
          kind={error.canAskAgain ? 'primary' : 'secondary'}
          label={t('common.retry')}
          onPress={onRetry}
        />
      </EmptyView>
    )
  }
  if (error) {
    return (
      <EmptyView
        icon="exclamation-triangle"
        title={t(texts.failed)}
        subtitle={reasonOf(error, hintOf(error, texts))}
      >
        <Button label={t('common.retry')} onPress={onRetry} />
      </EmptyView>
    )
  }
  return (
    <FlatList
      data={places}
      keyExtractor={(_, place) => String(place)}
      renderItem={({item}) => renderPlace(item)}
      ListHeaderComponent={places.length ? header : null}
      ListEmptyComponent={
        <EmptyView icon="search" title={t(texts.empty)} subtitle={t(texts.emptyHint)}>
          <Button label={t(texts.reload)} onPress={onRetry} />
        </EmptyView>
      }
      contentContainerStyle={[styles.list, {paddingBottom: space.l + bottom}]}
    />
  )
}

function hintOf(error: Error, {failedHint}: NearbyTexts): TextKey {
  if (error instanceof SwitchedOff) return 'gps_trips.location_off_title'
  // A failure that isn't the server's comes from finding the position.
  return isAxiosError(error) ? failedHint : 'report_issue.location_unavailable'
}

function Waiting({text}: {text: string}) {
  return (
    <Live role="status" style={styles.waiting}>
      <Spinner size="large" />
      <Text tone="quiet" centred>
        {text}
      </Text>
    </Live>
  )
}

const styles = StyleSheet.create({
  list: {...contentWide, paddingHorizontal: space.l, gap: space.m},
  waiting: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.l,
    padding: space.xl,
  },
})
