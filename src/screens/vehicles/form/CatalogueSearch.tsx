import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSpecSearch, type VehicleSpecSuggestion} from '@/api/vehicleSpecs'
import {Card} from '@/components/cards/Card'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {space} from '@/components/look'
import {Spinner} from '@/components/states/Spinner'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {l100ToInputRaw, litersToInputRaw} from '@/region'
import {useRegion, useUnitText} from '@/stores/region'
import {asWritten} from '../asWritten'
import type {AddDraft} from './addDraft'
import {applySuggestion} from './catalogue'

/** Suggests versions by name while there is no list to pick from. */
export function CatalogueSearch({change}: {change: Change<AddDraft>}) {
  const t = useT()
  const region = useRegion()
  const [text, setText] = useState('')
  return (
    <View style={styles.section}>
      <TextField
        label={t('vehicles.search_hint')}
        placeholder={t('add_vehicle.search_example_placeholder')}
        returnKeyType="search"
        autoCorrect={false}
        value={text}
        onChangeText={setText}
      />
      {text.length >= 2 && (
        <Suggestions
          text={text}
          onSelect={suggestion => {
            change(newest => applySuggestion(newest, suggestion, region))
            setText('')
          }}
        />
      )}
    </View>
  )
}

type SuggestionsProps = {
  text: string
  onSelect(suggestion: VehicleSpecSuggestion): void
}

function Suggestions({text, onSelect}: SuggestionsProps) {
  const t = useT()
  const {data: found, isError} = useSpecSearch(text)
  const note = isError
    ? t('common.error_load')
    : found?.length === 0 && t('add_vehicle.not_found_manual')
  return (
    <Card style={styles.box}>
      {!found && !isError && <Spinner style={styles.note} />}
      {note && (
        <Text tone="quiet" style={styles.note}>
          {note}
        </Text>
      )}
      {found?.map((suggestion, index) => (
        <Touch key={suggestion.id ?? index} onPress={() => onSelect(suggestion)} style={styles.row}>
          <Text>{suggestion.label}</Text>
          <Figures suggestion={suggestion} />
        </Touch>
      ))}
    </Card>
  )
}

function Figures({suggestion}: {suggestion: VehicleSpecSuggestion}) {
  const t = useT()
  const region = useRegion()
  const inUnits = useUnitText()
  const {tank_capacity_l: tank, consumption_combined: l100} = suggestion
  const parts = [
    tank &&
      t('add_vehicle.spec_tank_short', {size: asWritten(litersToInputRaw(tank, region), region)}),
    l100 && `${asWritten(l100ToInputRaw(l100, region), region)}L/100km`,
  ].flatMap(part => (part ? [inUnits(part)] : []))
  if (parts.length === 0) return null
  return (
    <Text kind="small" tone="quiet">
      {parts.join(' · ')}
    </Text>
  )
}

const styles = StyleSheet.create({
  section: {gap: space.s},
  box: {padding: 0},
  note: {padding: space.m},
  row: {paddingHorizontal: space.m, paddingVertical: space.s},
})
