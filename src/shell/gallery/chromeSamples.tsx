import {useState} from 'react'
import {FlatList, StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {LinkButton} from '@/components/buttons/LinkButton'
import {PillButton} from '@/components/buttons/PillButton'
import {RowButton} from '@/components/buttons/RowButton'
import {Card} from '@/components/cards/Card'
import {ChoiceChips} from '@/components/choices/ChoiceChips'
import {Sheet} from '@/components/dialogs/Sheet'
import {SearchInput} from '@/components/form/SearchInput'
import {TextField} from '@/components/form/TextField'
import {Chevron} from '@/components/icons/Chevron'
import {IconBadge} from '@/components/icons/IconBadge'
import {Tag} from '@/components/labels/Tag'
import {space} from '@/components/look'
import {FadeSlideIn} from '@/components/motion/FadeSlideIn'
import {DayTitle} from '@/components/page/DayTitle'
import {Refresh} from '@/components/page/Refresh'
import {SectionTitle} from '@/components/page/SectionTitle'
import {EmptyView} from '@/components/states/EmptyView'
import {ErrorBox} from '@/components/states/ErrorBox'
import {ErrorView} from '@/components/states/ErrorView'
import {LoadingView} from '@/components/states/LoadingView'
import {Text} from '@/components/Text'
import type {TextKey} from '@/i18n'
import {useColors} from '@/stores/theme'
import {useSampleText} from './samples'

const FUELS: readonly TextKey[] = [
  'vehicles.fuel_petrol',
  'vehicles.fuel_diesel',
  'vehicles.fuel_electric',
  'vehicles.fuel_hybrid',
  'vehicles.fuel_other',
]

export function ButtonSamples() {
  const say = useSampleText()
  const [fuel, setFuel] = useState<TextKey>('vehicles.fuel_petrol')
  const [busy, setBusy] = useState(false)
  const [open, setOpen] = useState(false)

  function save() {
    setBusy(true)
    setTimeout(() => setBusy(false), 1500)
  }

  return (
    <>
      <ChoiceChips<TextKey>
        choices={FUELS.map(key => ({id: key, label: say(key)}))}
        selectedId={fuel}
        onSelect={setFuel}
      />
      <View style={styles.row}>
        <PillButton
          icon="camera"
          label={say('ocr.title_receipt')}
          text={say('add_refuel.scan_receipt_short')}
          onPress={() => setOpen(true)}
        />
        <PillButton
          icon="location-arrow"
          label={say('add_refuel.nearby_short')}
          text={say('add_refuel.nearby_short')}
          busy={busy}
          onPress={save}
        />
      </View>
      <Button label={say('refuels.save_button')} busy={busy} onPress={save} />
      <Button busy label={say('refuels.save_button')} onPress={save} />
      <View style={styles.row}>
        <Button
          style={styles.half}
          kind="secondary"
          icon="pen"
          label={say('common.edit')}
          onPress={() => setOpen(true)}
        />
        <Button
          style={styles.half}
          kind="danger"
          icon="trash"
          label={say('common.delete')}
          onPress={() => setOpen(true)}
        />
      </View>
      <RowButton
        icon="id-card"
        title={say('add_vehicle.scan_cavet_btn')}
        subtitle={say('add_vehicle.scan_cavet_hint')}
        onPress={() => setOpen(true)}
      />
      <LinkButton
        onward
        icon="keyboard"
        label={say('add_vehicle.manual_fallback_hint')}
        onPress={() => setOpen(true)}
      />
      <ErrorBox message={say('vehicles.error_generic')} />
      <Sheet visible={open} title={say('common.edit')} onClose={() => setOpen(false)}>
        <TextField label={say('vehicles.name_label')} />
        <Button label={say('common.save')} onPress={() => setOpen(false)} />
      </Sheet>
    </>
  )
}

export function CardSamples() {
  const say = useSampleText()
  const {success} = useColors()
  const [presses, setPresses] = useState(0)
  return (
    <FadeSlideIn triggerKey={presses}>
      <SectionTitle>{say('vehicle_detail.section_manage')}</SectionTitle>
      <DayTitle day="2027-01-01" />
      <Card onPress={() => setPresses(presses + 1)}>
        <View style={styles.row}>
          <IconBadge icon="car-side" />
          <IconBadge small icon="bolt" color={success} />
          <Chevron />
          <Chevron expanded />
        </View>
        <Text kind="strong">{say('vehicles.name_placeholder')}</Text>
        <Text tone="quiet">{say('vehicles.empty_subtitle')}</Text>
        <View style={styles.row}>
          <Tag icon="gas-pump" label={say('vehicles.fuel_petrol')} color="#f59e0b" />
          <Tag label={say('vehicle_card.health_good')} color={success} />
        </View>
      </Card>
    </FadeSlideIn>
  )
}

export function ListSamples() {
  const say = useSampleText()
  const [refreshing, setRefreshing] = useState(false)
  const [query, search] = useState('')

  function refresh() {
    setRefreshing(true)
    setTimeout(() => setRefreshing(false), 1500)
  }

  return (
    <View style={styles.frame}>
      <SearchInput
        placeholder={say('services.search_placeholder')}
        value={query}
        onChangeText={search}
      />
      <FlatList
        data={FUELS.filter(key => say(key).includes(query))}
        contentContainerStyle={styles.list}
        refreshControl={<Refresh refreshing={refreshing} onRefresh={refresh} />}
        renderItem={({item}) => (
          <Card>
            <Text>{say(item)}</Text>
          </Card>
        )}
      />
    </View>
  )
}

export function ViewSamples() {
  const say = useSampleText()
  return (
    <>
      <EmptyView
        icon="car-side"
        title={say('vehicles.empty_title')}
        subtitle={say('vehicles.empty_subtitle')}
      />
      <View style={styles.frame}>
        <ErrorView message={say('vehicles.cannot_load_list') || undefined} onRetry={() => {}} />
      </View>
      <View style={styles.frame}>
        <LoadingView />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: space.m},
  half: {flex: 1},
  frame: {height: 220},
  list: {gap: space.s},
})
