import {useState} from 'react'
import {ActivityIndicator, Pressable, StyleSheet, Text, View} from 'react-native'
import {useSpecSearch, type VehicleSpecSuggestion} from '@/api/vehicleSpecs'
import {TextField} from '@/components/form/TextField'
import type {Change} from '@/components/form/useDraft'
import {radius, space, TOUCH, type} from '@/components/look'
import {useT} from '@/i18n'
import {l100ToInputRaw, litersToInputRaw, localizeUnits, type RegionProfile} from '@/region'
import {useColors} from '@/stores/theme'
import type {AddDraft} from './addDraft'
import {applySuggestion} from './catalogue'

type Props = {change: Change<AddDraft>; region: RegionProfile}

/** Suggests versions by name while there is no list to pick from. */
export function CatalogueSearch({change, region}: Props) {
  const t = useT()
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
          region={region}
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
  region: RegionProfile
  onSelect(suggestion: VehicleSpecSuggestion): void
}

function Suggestions({text, region, onSelect}: SuggestionsProps) {
  const t = useT()
  const colors = useColors()
  const {data: found, isError} = useSpecSearch(text)
  const note = isError
    ? t('common.error_load')
    : found?.length === 0 && t('add_vehicle.not_found_manual')
  return (
    <View style={[styles.box, {backgroundColor: colors.surface, borderColor: colors.border}]}>
      {!found && !isError && <ActivityIndicator style={styles.note} color={colors.primary} />}
      {note && <Text style={[styles.note, {color: colors.textSecondary}]}>{note}</Text>}
      {found?.map((suggestion, index) => (
        <Pressable
          key={suggestion.id ?? index}
          role="button"
          onPress={() => onSelect(suggestion)}
          style={({pressed}) => [styles.row, pressed && {backgroundColor: colors.background}]}
        >
          <Text style={[type.body, {color: colors.text}]}>{suggestion.label}</Text>
          <Figures suggestion={suggestion} region={region} />
        </Pressable>
      ))}
    </View>
  )
}

type FiguresProps = {suggestion: VehicleSpecSuggestion; region: RegionProfile}

function Figures({suggestion, region}: FiguresProps) {
  const t = useT()
  const {textSecondary} = useColors()
  const {tank_capacity_l: tank, consumption_combined: l100} = suggestion
  const parts = [
    tank && t('add_vehicle.spec_tank_short', {size: litersToInputRaw(tank, region)}),
    l100 && `${l100ToInputRaw(l100, region)}L/100km`,
  ].flatMap(part => (part ? [localizeUnits(part, region)] : []))
  if (parts.length === 0) return null
  return <Text style={[type.small, {color: textSecondary}]}>{parts.join(' · ')}</Text>
}

const styles = StyleSheet.create({
  section: {gap: space.s},
  box: {borderWidth: 1, borderRadius: radius.control, overflow: 'hidden'},
  note: {...type.small, padding: space.m},
  row: {
    minHeight: TOUCH,
    justifyContent: 'center',
    paddingHorizontal: space.m,
    paddingVertical: space.s,
  },
})
