import {useState} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {statusOf} from '@/api/client/client'
import {type MaintenanceSpec, useMaintenanceSchedule} from '@/api/maintenanceSchedule'
import {Button} from '@/components/buttons/Button'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {contentWide, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {RegionScope, useAccountRegion, useVehicleRegionScope} from '@/stores/region'
import type {Model} from './ModelPicker'
import {SpecCard} from './SpecCard'

type Props = {model: Model; onPickAnother(): void}

export function ModelSchedule({model, onPickAnother}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data: schedule, error, refetch} = useMaintenanceSchedule(model.id)
  const [chosenId, choose] = useState<number>()
  const specs = schedule?.specs ?? []
  const own = specs.find(({personalization}) => personalization)
  const vehicleId = own?.personalization?.vehicle_id
  const ofVehicle = useVehicleRegionScope(vehicleId)
  const ofAccount = useAccountRegion()
  // What work costs is told for the country of the owner's vehicle of that model, else for the owner's.
  const region = vehicleId ? ofVehicle : ofAccount
  const spec = specs.find(({id}) => id === chosenId) ?? own ?? specs[0]

  if (!schedule && !error) return <LoadingView />
  if (!schedule || !spec) {
    const hasFailed = !!error && statusOf(error) !== 404
    return (
      <Page>
        <ErrorView
          message={t(hasFailed ? 'common.error_load' : 'maintenance_schedule.not_found')}
          onRetry={hasFailed ? refetch : undefined}
        >
          <Button
            kind="secondary"
            label={t('maintenance_schedule.change_vehicle')}
            onPress={onPickAnother}
          />
        </ErrorView>
      </Page>
    )
  }
  const brandName = schedule.brand?.name ?? model.brandName
  const modelName = schedule.model?.name ?? model.modelName
  return (
    <RegionScope value={region}>
      <Page>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}
        >
          <Text role="heading" kind="title">
            {[brandName, modelName].filter(Boolean).join(' ')}
          </Text>
          <Text kind="small" tone="quiet">
            {t('maintenance_schedule.disclaimer')}
          </Text>
          {specs.length > 1 && (
            <ChoiceChips
              choices={specs.map(choiceOf)}
              selectedId={spec.id}
              onSelect={id => choose(id)}
            />
          )}
          <SpecCard key={spec.id} spec={spec} />
        </ScrollView>
      </Page>
    </RegionScope>
  )
}

const choiceOf = ({id, year_label, version, personalization}: MaintenanceSpec) => ({
  id,
  label: version ? `${year_label} · ${version}` : year_label,
  icon: personalization ? ('car-side' as const) : undefined,
})

const styles = StyleSheet.create({
  column: {...contentWide, padding: space.l, gap: space.m},
})
