import type {ComponentProps, ReactElement, Ref} from 'react'
import {FlatList, type FlatListProps, StyleSheet, View, type ViewStyle} from 'react-native'
import {useT} from '@/i18n'
import {AdMobBanner} from '../ads/AdMobBanner'
import {AD_SLOT, type AdSlot} from '../ads/adInLists'
import {NativeAdCard} from '../ads/NativeAdCard'
import {useAddButtonRoom} from '../buttons/AddButton'
import {Button} from '../buttons/Button'
import type {IconName} from '../icons/Icon'
import {contentWide, space} from '../look'
import {Refresh} from '../page/Refresh'
import {EmptyView} from '../states/EmptyView'
import {ErrorView} from '../states/ErrorView'
import {LoadingView} from '../states/LoadingView'
import type {Pages} from './pages'

type Props<Item extends object> = Pick<
  FlatListProps<Item | AdSlot>,
  'onScrollToIndexFailed' | 'extraData'
> & {
  ref?: Ref<FlatList>
  items: readonly (Item | AdSlot)[]
  keyOf(item: Item): string
  /** Gives a memoised row, since the list draws all of them again with each page. */
  renderItem(item: Item): ReactElement
  header?: ReactElement
  pages: Pages
  /** Loads on by itself as its end comes near. */
  endless?: boolean
  /** Below the last row. By default an endless list has none. */
  hasAd?: boolean
  /** Says what couldn't be loaded. */
  failedText?: string
  emptyIcon: IconName
  emptyText: string
  emptyHint?: string
}

/** A log of a vehicle, page below page, under whatever stands above it. */
export function RecordList<Item extends object>({
  ref,
  items,
  keyOf,
  renderItem,
  header,
  pages,
  endless,
  hasAd = !endless,
  failedText,
  emptyIcon,
  emptyText,
  emptyHint,
  ...scrolling
}: Props<Item>) {
  const room = useAddButtonRoom()
  const isAd = (item: Item | AdSlot): item is AdSlot => item === AD_SLOT
  return (
    <FlatList
      {...scrolling}
      ref={ref}
      style={unanchored}
      // Fewer rows at a time than usual: each is a whole card.
      windowSize={7}
      data={items}
      keyExtractor={item => (isAd(item) ? item.key : keyOf(item))}
      renderItem={({item}) =>
        isAd(item) ? (
          <NativeAdCard style={styles.row} />
        ) : (
          <View style={styles.row}>{renderItem(item)}</View>
        )
      }
      contentContainerStyle={[styles.list, room]}
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={0.3}
      onEndReached={() => {
        // What failed is tried again by hand.
        if (endless && pages.hasMore && !pages.isLoading && !pages.isMissing) pages.more()
      }}
      refreshControl={<Refresh refreshing={pages.isRefreshing} onRefresh={pages.refresh} />}
      ListHeaderComponent={header}
      ListHeaderComponentStyle={styles.head}
      ListEmptyComponent={
        <NoRows
          pages={pages}
          failedText={failedText}
          icon={emptyIcon}
          title={emptyText}
          subtitle={emptyHint}
        />
      }
      ListFooterComponent={
        items.length || canGoOn(pages) ? (
          <Foot pages={pages} failedText={failedText} hasAd={hasAd} />
        ) : null
      }
    />
  )
}

/** Without a row so far, the next page may still have some. */
const canGoOn = ({hasMore, isLoading, isMissing}: Pages) => hasMore && !isLoading && !isMissing

type PagesProps = {pages: Pages; failedText?: string}

function NoRows({pages, failedText, ...words}: PagesProps & ComponentProps<typeof EmptyView>) {
  if (pages.isMissing) return <LoadFailed pages={pages} failedText={failedText} />
  return pages.isLoading ? <LoadingView /> : <EmptyView {...words} />
}

function LoadFailed({pages, failedText}: PagesProps) {
  const t = useT()
  return <ErrorView message={failedText ?? t('common.error_load')} onRetry={pages.retry} />
}

function Foot({pages, failedText, hasAd}: PagesProps & {hasAd: boolean}) {
  const t = useT()
  const {isLoading, isMissing, hasMore} = pages
  return (
    <View style={styles.foot}>
      {isMissing ? (
        <LoadFailed pages={pages} failedText={failedText} />
      ) : (
        (hasMore || isLoading) && (
          <Button
            kind="secondary"
            label={t('common.load_more')}
            busy={isLoading}
            onPress={pages.more}
          />
        )
      )}
      {hasAd && <AdMobBanner />}
    </View>
  )
}

/**
 * What a browser shows it keeps in its place while a page grows. After a jump to the end that is the end itself,
 * and the list would load on until nothing is left.
 */
const unanchored = {overflowAnchor: 'none'} as ViewStyle

const styles = StyleSheet.create({
  list: {
    ...contentWide,
    flexGrow: 1,
    padding: space.l,
  },
  head: {gap: space.m, marginBottom: space.m},
  // Not a gap of the list: that would also surround an ad that hasn't loaded.
  row: {marginBottom: space.m},
  foot: {gap: space.m},
})
