import {useMemo} from 'react'
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {useSpecCatalogue} from '@/api/vehicleSpecs'
import {Button} from '@/components/Button'
import {ErrorView} from '@/components/ErrorView'
import type {Change} from '@/components/form/useDraft'
import {useInk} from '@/components/ink'
import {LinkButton} from '@/components/LinkButton'
import {space, type} from '@/components/look'
import {useT} from '@/i18n'
import type {RegionProfile} from '@/region'
import type {AddDraft} from './addDraft'
import {BrandAndModel} from './BrandAndModel'
import {CatalogueSearch} from './CatalogueSearch'
import {brandsToOffer, NO_CATALOGUE, specsOf} from './catalogue'
import {MakeAndModelFields} from './DescriptionFields'
import {SpecCard} from './SpecCard'
import {VersionChips} from './VersionChips'

type Props = {draft: AddDraft; change: Change<AddDraft>; region: RegionProfile}

/** Make and model: picked in the catalogue, or typed where that doesn't help. */
export function CatalogueSection({draft, change, region}: Props) {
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
        <CatalogueSearch change={change} region={region} />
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
        region={region}
        onType={typeInstead}
      />
      {versions.length > 1 && (
        <VersionChips versions={versions} draft={draft} change={change} region={region} />
      )}
      {picked.spec && <SpecCard spec={picked.spec} region={region} />}
    </>
  )
}

function Loading() {
  const t = useT()
  const {primary, textSecondary} = useInk()
  return (
    <View role="status" style={styles.loading}>
      <ActivityIndicator size="small" color={primary} />
      <Text style={[type.small, {color: textSecondary}]}>{t('add_vehicle.cascade_loading')}</Text>
    </View>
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
  loading: {minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: space.m},
})
