import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSpecCatalogue} from '@/api/vehicleSpecs'
import {Live} from '@/components/aloud/Live'
import {Button} from '@/components/buttons/Button'
import {LinkButton} from '@/components/buttons/LinkButton'
import type {Change} from '@/components/form/useDraft'
import {space} from '@/components/look'
import {ErrorView} from '@/components/states/ErrorView'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {AddDraft} from './addDraft'
import {BrandAndModel} from './BrandAndModel'
import {CatalogueSearch} from './CatalogueSearch'
import {brandsToOffer, NO_CATALOGUE, specsOf} from './catalogue'
import {MakeAndModelFields} from './DescriptionFields'
import {SpecCard} from './SpecCard'
import {VersionChips} from './VersionChips'

type Props = {draft: AddDraft; change: Change<AddDraft>}

/** Make and model: picked in the catalogue, or typed where that doesn't help. */
export function CatalogueSection({draft, change}: Props) {
  const t = useT()
  const {data: catalogue, isError, refetch} = useSpecCatalogue()
  const {manual, picked} = draft
  const brands = useMemo(() => brandsToOffer(catalogue ?? NO_CATALOGUE), [catalogue])
  const typeInstead = () => change({manual: true})

  if (!catalogue) {
    return (
      <>
        {isError ? <LoadError onRetry={refetch} onType={typeInstead} /> : <Loading />}
        {manual && <MakeAndModelFields draft={draft} change={change} />}
      </>
    )
  }
  if (brands.length === 0) {
    return (
      <>
        <MakeAndModelFields draft={draft} change={change} />
        <CatalogueSearch change={change} />
      </>
    )
  }
  if (manual) {
    return (
      <View>
        <LinkButton
          onward
          icon="list"
          label={t('add_vehicle.back_to_list')}
          onPress={() => change({manual: false})}
        />
        <MakeAndModelFields draft={draft} change={change} />
      </View>
    )
  }
  const versions = specsOf(catalogue, picked.model)
  return (
    <>
      <BrandAndModel
        brands={brands}
        catalogue={catalogue}
        draft={draft}
        change={change}
        onType={typeInstead}
      />
      {versions.length > 1 && <VersionChips versions={versions} draft={draft} change={change} />}
      {picked.spec && <SpecCard spec={picked.spec} />}
    </>
  )
}

function Loading() {
  const t = useT()
  return (
    <Live role="status" style={styles.loading}>
      <Spinner />
      <Text tone="quiet" style={styles.words}>
        {t('add_vehicle.cascade_loading')}
      </Text>
    </Live>
  )
}

function LoadError({onRetry, onType}: {onRetry(): void; onType(): void}) {
  const t = useT()
  return (
    <ErrorView message={t('add_vehicle.cascade_load_error')} onRetry={onRetry}>
      <Button kind="secondary" label={t('add_vehicle.cascade_retry_manual')} onPress={onType} />
    </ErrorView>
  )
}

const styles = StyleSheet.create({
  words: {flex: 1},
  // As high as the field and the link that take its place, so that nothing below moves.
  loading: {minHeight: 122, flexDirection: 'row', alignItems: 'center', gap: space.m},
})
